// Some printers take positions in boxes, fractions of an inch that are no whole number of dots; the
// printer spreads what is left over as extra dots at fixed intervals.
#pragma once

#include <cstdint>

namespace thermdrv {

struct DeviceState;

struct BoxPosition {
  int32_t Boxes = 0;
  int32_t Dots = 0;  // left over
};

int32_t BoxToDots(DeviceState& device, int32_t boxes, bool horizontal);
BoxPosition DotsToBox(DeviceState& device, int32_t dots, bool horizontal);

}  // namespace thermdrv
