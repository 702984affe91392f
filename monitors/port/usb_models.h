// The USB identifiers of the printers that a USB port can name.
#pragma once

#include <string_view>

namespace portmon {

// "VID_1209&PID_0001", or nothing for a name that is not exactly a known model's. Such an
// identifier may also stand in place of the name.
std::u16string_view FindUsbId(std::u16string_view modelName);

}  // namespace portmon
