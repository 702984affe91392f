#include "monitors/port/usb_models.h"

namespace portmon {

std::u16string_view FindUsbId(std::u16string_view modelName) {
  constexpr struct {
    std::u16string_view ModelName;
    std::u16string_view UsbId;
  } kUsbModelTable[] = {
      {u"ORV", u"VID_1209&PID_0001"},
  };
  for (const auto& row : kUsbModelTable)
    if (row.ModelName == modelName) return row.UsbId;
  return {};
}

}  // namespace portmon
