// Converts UTF-16 to UTF-8 piece by piece, into buffers of limited size.
#pragma once

#include <string_view>

namespace thermdrv {

enum class Utf8Result { Done = 0, OutputFull = 2, InvalidSurrogate = 3 };

// Moves both positions behind the converted text. Stops before the first character that does not
// fit or is not a valid pair. A high surrogate at the very end of the input is encoded by itself.
Utf8Result ConvertUtf16ToUtf8(const char16_t*& input, const char16_t* inputEnd, char*& output,
                              char* outputEnd);

}  // namespace thermdrv
