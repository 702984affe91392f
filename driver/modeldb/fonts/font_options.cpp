#include "driver/modeldb/fonts/font_options.h"

#include "driver/modeldb/database/model_library.h"
#include "driver/modeldb/devmode/device_params.h"
#include "driver/modeldb/text/numbers.h"

namespace thermdrv {

bool ParseExpansionList(std::string_view text, uint8_t (&factors)[kFontExpansions]) {
  constexpr int kLongListDriver = 323;
  std::ranges::fill(factors, kNoExpansion);
  std::array<int32_t, kFontExpansions + 1> values;
  const size_t room = values.size() - (GetInstallNumber(107) == kLongListDriver ? 0 : 1);
  if (ParseIntList(text, std::span(values).first(room), -1) < 0) return false;
  for (size_t i = 0; i < std::min<size_t>(room, kFontExpansions); ++i)
    factors[i] = static_cast<uint8_t>(values[i]);
  return true;
}

int16_t CountExpansions(const uint8_t (&factors)[kFontExpansions]) {
  return static_cast<int16_t>(std::ranges::find(factors, kNoExpansion) - std::begin(factors));
}

void OfferInOwnSize(DeviceFont& font) {
  std::ranges::fill(font.XExpansions, kNoExpansion);
  std::ranges::fill(font.YExpansions, kNoExpansion);
  font.XExpansions[0] = font.YExpansions[0] = 1;
  font.YExpansionCount = 1;
}

bool TakesUnicode(const PrinterModel& model, const DriverDevMode* devMode) {
  if (model.Capabilities["EscapingType"_param] != 2) return true;
  const int32_t mediaType = devMode ? GetDevModeParam(*devMode, "MediaType"_param) : 0;
  return model.Capabilities["ConstPar7"_param] != 0 && mediaType != 0;
}

}  // namespace thermdrv
