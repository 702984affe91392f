// The USB identifiers of the printers that a USB port can name.
#pragma once

#include <string_view>

namespace portmon {

// "VID_1209&PID_0A01" for the exact name of a known model. A name that is such an identifier is
// returned as it is, and any other gives an empty text.
std::u16string_view FindUsbId(std::u16string_view modelName);

}  // namespace portmon
