#include "driver/ui/printer/label_limits.h"

#include <algorithm>

#include "driver/modeldb/devmode/device_params.h"
#include "driver/modeldb/paper/label_length.h"

namespace thermui {
namespace {

int32_t HeadShare(const PrinterModel& model, const DriverDevMode& devMode, int capability) {
  const bool halved = IsPrivateMode(devMode) && model.Capabilities["PrinterType"_param] == 850 &&
                      model.Capabilities["NumColorsSide2"_param] == 1;
  return model.Capabilities[capability] / (halved ? 2 : 1);
}

int32_t WithReserve(const PrinterModel& model, int32_t printable, Reserve reserve) {
  constexpr int32_t kReserve = 200;
  constexpr int kFamilyWithout = 502;
  const bool none =
      reserve == Reserve::ByFamily && model.Capabilities["AdvancedDlg"_param] == kFamilyWithout;
  return none ? printable : std::min(printable, INT32_MAX - kReserve) + kReserve;
}

}  // namespace

int32_t GetMaxPrintWidth(const PrinterModel& model, const DriverDevMode& devMode) {
  return HeadShare(model, devMode, "MaxWidth"_param);
}

int32_t GetMaxMediaWidth(const PrinterModel& model, const DriverDevMode& devMode) {
  return HeadShare(model, devMode, "MaxMediaWidth"_param);
}

int32_t MaxLabelWidth(const PrinterModel& model, const DriverDevMode& devMode, Reserve reserve) {
  const int32_t media = GetMaxMediaWidth(model, devMode);
  return media != 0 ? media : WithReserve(model, GetMaxPrintWidth(model, devMode), reserve);
}

int32_t MaxLabelLength(const PrinterModel& model, const DriverDevMode& devMode) {
  const int32_t media = model.Capabilities["MaxMediaLength"_param];
  if (media != 0) return media;
  return WithReserve(model, GetMaxLabelLength(&model, &devMode), Reserve::ByFamily);
}

Margins FitMargins(Margins margins, int32_t size, int32_t printable, int32_t mode, int32_t fixed) {
  const int64_t excess = int64_t{size} - margins.First - margins.Second - printable;
  int64_t toFirst = 0;
  const bool widens = excess > 0 && mode >= 0 && mode <= 3;
  const auto upToFixed = [&](int32_t margin) {
    return std::clamp<int64_t>(int64_t{fixed} - margin, 0, excess);
  };
  if (widens && mode == 1) toFirst = upToFixed(margins.First);
  if (widens && mode == 2) toFirst = excess - upToFixed(margins.Second);
  if (widens && mode == 3) toFirst = excess / 2;
  const auto widened = [](int32_t margin, int64_t by) {
    return static_cast<int32_t>(std::clamp<int64_t>(margin + by, 0, INT32_MAX));
  };
  return {widened(margins.First, toFirst), widened(margins.Second, widens ? excess - toFirst : 0)};
}

}  // namespace thermui
