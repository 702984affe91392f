#include "driver/modeldb/paper/label_length.h"

#include <algorithm>

#include "driver/modeldb/devmode/device_params.h"
#include "driver/modeldb/model/printer_model.h"

namespace thermdrv {
namespace {

// The label length that fits into the memory of the chosen slot, for models that build labels
// there; else `length`.
int64_t LengthInMemory(const PrinterModel& model, const DriverDevMode& devMode, int64_t length) {
  constexpr int32_t kNarrowHead = 2660;
  const auto hasFlag = [&](int32_t flag) {
    return std::ranges::any_of(model.MemoryCards,
                               [&](const MemoryCardSlot& slot) { return slot.Flags & flag; });
  };
  if (!hasFlag(kModuleSlot)) return length;

  const auto setting = [&](int number) { return GetDevModeParam(devMode, number); };
  int chosen = 0;
  while (chosen < 4 && !(setting("MCSlotType1"_param + chosen) & kModuleSlot)) ++chosen;
  const bool none = chosen == 4;
  const int64_t kilobytes = none ? 0 : setting("MCSlotSize1"_param + chosen);
  const int64_t maxWidth = model.Capabilities["MaxWidth"_param];

  if (!hasFlag(kOverlay)) return kilobytes >= 2048 ? 25000 : kilobytes >= 1024 ? 12500 : length;
  if (maxWidth > kNarrowHead) return none ? 3600 : chosen == 0 ? 5028 : length;
  length /= 2;
  if (none) return length;
  if (chosen == 0) return length * 2;
  const int64_t dotsAcross = int64_t{setting("HDPI"_param)} * maxWidth / 254;
  const int64_t dotsPerInch = setting("VDPI"_param);
  if (dotsAcross <= 0 || dotsPerInch <= 0) return length;
  const int64_t rows = 8 * (kilobytes * 1024 / dotsAcross);
  return std::min<int64_t>(model.Capabilities["MinBuffer"_param], rows) * 254 / dotsPerInch;
}

}  // namespace

int32_t GetMaxLabelLength(const PrinterModel* model, const DriverDevMode* devMode) {
  constexpr int32_t kWithoutModel = 1000;
  if (!model || !devMode) return kWithoutModel;
  const auto& capabilities = model->Capabilities;
  const auto setting = [&](int number) { return GetDevModeParam(*devMode, number); };

  int64_t length = capabilities["MaxHeight"_param];
  if (capabilities["PrinterType"_param] == 1151) length *= int64_t{setting("Switch1"_param)} + 1;
  length = LengthInMemory(*model, *devMode, length);
  if (capabilities["ExpandedHeight"_param] != 0 && setting("EnableExpandedHeight"_param) != 0)
    length = capabilities["ExpandedHeight"_param];
  const int32_t family = capabilities["AdvancedDlg"_param];
  if (family == 230 && setting("CutterTime"_param) == 1) length *= 2;
  if (family == 502 && setting("PrintMode"_param) == 0)
    length = capabilities["MaxHeightSpecial"_param];
  return static_cast<int32_t>(
      std::clamp<int64_t>(length, capabilities["MinHeight"_param], INT32_MAX));
}

}  // namespace thermdrv
