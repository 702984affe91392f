// UTF-16 to UTF-8 into a buffer of limited size, piece by piece.
#pragma once

#include <string_view>

namespace thermdrv {

enum class Utf8Result { Done = 0, OutputFull = 2, InvalidSurrogate = 3 };

// Advances both positions over what was converted and stops before the first character that does
// not fit or is no valid pair. A first half at the very end is written by itself.
Utf8Result ConvertUtf16ToUtf8(const char16_t*& input, const char16_t* inputEnd, char*& output,
                              char* outputEnd);

}  // namespace thermdrv
