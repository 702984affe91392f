// The USB identifiers of the printers that a USB port can name.
#pragma once

#include <string_view>

namespace portmon {

// Returns an identifier such as "VID_1209&PID_0A01" for the exact name of a known model. A name
// that is already an identifier is returned unchanged. The result is empty for all other names.
std::u16string_view FindUsbId(std::u16string_view modelName);

}  // namespace portmon
