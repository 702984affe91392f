// Some printers take positions in boxes. A box is a fraction of an inch but no whole number of
// dots, so the printer adds extra dots at fixed intervals.
#pragma once

#include <cstdint>

namespace thermdrv {

struct DeviceState;

struct BoxPosition {
  int32_t Boxes = 0;
  int32_t Dots = 0;  // the remainder
};

int32_t BoxToDots(DeviceState& device, int32_t boxes, bool horizontal);
BoxPosition DotsToBox(DeviceState& device, int32_t dots, bool horizontal);

}  // namespace thermdrv
