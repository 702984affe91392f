#include "driver/ui/frame/length_fields.h"

#include <algorithm>
#include <cstdlib>

#include "base/ascii.h"
#include "driver/modeldb/devmode/device_params.h"
#include "driver/resources/texts/strings.h"
#include "driver/ui/frame/controls.h"
#include "driver/ui/printer/user_locale.h"

namespace thermui {
namespace {

// Returns a hundredth of the unit, in thousandths of a millimetre.
int64_t StepOf(int32_t unit) {
  return unit == kCentimetre ? 100 : unit == kMillimetre ? 10 : 254;
}

int32_t UnitOf(const DriverDevMode& devMode) {
  const int32_t unit = GetDevModeParam(devMode, "UnitMM"_param);
  if (unit != kLocaleUnit) return unit;
  return ReadUserLocale().IsMetric ? kCentimetre : kInch;
}

}  // namespace

void ResolveLocaleUnit(DriverDevMode& devMode) {
  SetDevModeParam(devMode, "UnitMM"_param, UnitOf(devMode));
}

std::u16string FormatLength(int32_t tenths, int32_t unit, char16_t separator) {
  const int64_t step = StepOf(unit);
  const int64_t hundredths = (std::abs(int64_t{tenths}) * 100 + step / 2) / step;
  std::u16string text = Decimal(hundredths / 100) + separator;
  text += Decimal(100 + hundredths % 100).substr(1);
  return tenths < 0 && hundredths > 0 ? std::u16string(u"-").append(text) : text;
}

int32_t ParseLength(std::u16string_view text, int32_t unit) {
  constexpr int64_t kBeyondAnyLength = 100'000'000;
  text.remove_prefix(std::min(text.find_first_not_of(u' '), text.size()));
  const bool negative = text.starts_with(u'-');
  // The text is read in millionths of the unit, because further decimals of an inch are
  // significant.
  int64_t whole = 0, fraction = 0, weight = 1'000'000;
  bool behindSeparator = false;
  for (const char16_t character : text.substr(negative)) {
    if (character == u'.' || character == u',') {  // lengths have no thousands separators
      behindSeparator = true;
    } else if (!base::IsDigit(character)) {
      break;
    } else if (behindSeparator) {
      fraction += (character - u'0') * (weight /= 10);
    } else {
      whole = std::min(whole * 10 + (character - u'0'), kBeyondAnyLength);
    }
  }
  const int64_t tenths = (whole * 1'000'000 + fraction) * StepOf(unit) / 1'000'000;
  return static_cast<int32_t>(std::min<int64_t>(tenths, INT16_MAX)) * (negative ? -1 : 1);
}

std::u16string LoadUnitName(const DriverDevMode& devMode) {
  const int32_t unit = UnitOf(devMode);
  return LoadResString(unit == kCentimetre ? 153 : unit == kMillimetre ? 157 : 154);
}

void SetDlgItemUnitName(Window& window, int control, const DriverDevMode& devMode) {
  window.SetText(control, LoadUnitName(devMode));
}

void SetDlgItemLength(Window& window, int control, const DriverDevMode& devMode, int32_t tenths) {
  window.SetText(control, FormatLength(tenths, UnitOf(devMode), ReadUserLocale().DecimalSeparator));
  window.SetTag(control, tenths);
}

int32_t GetDlgItemLength(const Window& window, const DriverDevMode& devMode, int control) {
  const std::u16string text = window.Text(control);
  const int32_t unit = UnitOf(devMode);
  // Inches are rounded for display: reading 104.0 mm back from "4.09" would give 103.8.
  const int32_t shown = window.Tag(control);
  return text == FormatLength(shown, unit, ReadUserLocale().DecimalSeparator)
             ? shown
             : ParseLength(text, unit);
}

void SetDlgItemParamLength(Window& window, int control, const DriverDevMode& devMode, int param) {
  SetDlgItemLength(window, control, devMode, GetDevModeParam(devMode, param));
}

void SetParamFromDlgItem(const Window& window, DriverDevMode& devMode, int control, int param) {
  SetDevModeParam(devMode, param, GetDlgItemLength(window, devMode, control));
}

int32_t GetDlgItemParamClamped(Window& window, DriverDevMode& devMode, int control, int param,
                               int32_t minimum, int32_t maximum) {
  const int32_t value =
      std::max(std::min(GetDlgItemLength(window, devMode, control), maximum), minimum);
  SetDevModeParam(devMode, param, value);
  SetDlgItemLength(window, control, devMode, value);
  return value;
}

}  // namespace thermui
