#include "driver/modeldb/paper/box_units.h"

#include <algorithm>

#include "driver/modeldb/devmode/device_state.h"

namespace thermdrv {
namespace {

struct BoxUnits {
  BoxUnits(DeviceState& device, bool horizontal) {
    const int first = horizontal ? "HBoxRes"_param : "VBoxRes"_param;
    BoxesPerInch = GetDeviceParam(device, first);
    OffsetPoint = GetDeviceParam(device, first + 1);
    OffsetIncrement = GetDeviceParam(device, first + 2);
    OffsetDelta = GetDeviceParam(device, first + 3);
    DotsPerBox = GetDeviceParam(device, first + 4);
    DotsPerInch = GetDeviceParam(device, horizontal ? "HDPI"_param : "VDPI"_param);
    LateExtraDots = GetDeviceParam(device, "PrinterType"_param) == 109;
  }

  // Converts a position within one inch from boxes to dots.
  int64_t DotsInInch(int64_t boxes) const {
    constexpr int kLateBox = 83;
    int64_t steps = 0;
    if (boxes - 1 >= OffsetPoint) {
      steps = (boxes - 1 - OffsetPoint) / OffsetIncrement;
      if (boxes != kLateBox || !LateExtraDots) ++steps;
    }
    return DotsPerBox * boxes + OffsetDelta * steps;
  }

  bool Usable() const { return BoxesPerInch != 0 && OffsetIncrement != 0; }
  int64_t Dots(int64_t boxes) const {
    if (!Usable()) return 0;
    return DotsInInch(boxes % BoxesPerInch) + DotsPerInch * (boxes / BoxesPerInch);
  }

  int64_t BoxesPerInch, OffsetPoint, OffsetIncrement, OffsetDelta, DotsPerBox, DotsPerInch;
  bool LateExtraDots;
};

}  // namespace

int32_t BoxToDots(DeviceState& device, int32_t boxes, bool horizontal) {
  return static_cast<int32_t>(BoxUnits(device, horizontal).Dots(boxes));
}

BoxPosition DotsToBox(DeviceState& device, int32_t dots, bool horizontal) {
  const BoxUnits units(device, horizontal);
  if (units.DotsPerInch == 0 || units.DotsPerBox == 0) return {};
  const int64_t inches = dots / units.DotsPerInch;
  const int64_t rest = dots % units.DotsPerInch;
  int64_t boxes = rest / units.DotsPerBox;
  // Bounds the loop: an inch has no more boxes than dots, even if a model's extra dots say
  // otherwise.
  const int64_t most = std::min(units.BoxesPerInch, units.DotsPerInch);
  if (units.OffsetDelta < 0)
    while (boxes < most && units.Dots(boxes) < rest) ++boxes;
  while (boxes > 0 && units.Dots(boxes) > rest) --boxes;
  return {static_cast<int32_t>(boxes + units.BoxesPerInch * inches),
          static_cast<int32_t>(rest - units.Dots(boxes))};
}

}  // namespace thermdrv
