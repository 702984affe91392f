#include "driver/render/templates/value_lists.h"

#include <cstdlib>

#include "driver/modeldb/text/fields.h"
#include "driver/modeldb/text/numbers.h"

namespace thermdrv {
namespace {

constexpr int32_t kEndOfList = -30000;
// The names of the special values directly below kEndOfList, from the highest down.
constexpr std::string_view kSpecialNames[] = {"Default", "WAX", "Resin", "WAX/Resin", "Max"};

std::string_view ModelString(const PrinterModel& model, std::string_view name) {
  constexpr size_t kLongest = 299;
  const std::string& text = model.Strings[GetStringParamIdByName(name) - kStringParams.First];
  return text.size() <= kLongest ? std::string_view(text) : "";
}

// Formats a fraction. With a divisor of 100, the remainder has two digits, so 205 becomes "2.05".
std::string FormatFraction(int64_t value, int64_t divisor) {
  const auto digits = static_cast<int>(std::to_string(std::abs(divisor) - 1).size());
  std::string text = std::to_string(value / divisor);
  if (const auto rest = static_cast<int32_t>(std::abs(value % divisor)))
    text += '.' + FormatDecimalPadded(rest, digits);
  return text;
}

std::string FormatParamValueName(int index, int32_t value, int32_t divisor, std::string_view unit) {
  const int64_t special = int64_t{kEndOfList} - 1 - value;
  if (special >= 0 && special < std::ssize(kSpecialNames))
    return std::string(kSpecialNames[special]);
  if (std::string_view name; GetPipeField(unit, index + 1, &name) > 1) return std::string(name);
  return FormatFraction(value, divisor != 0 ? divisor : 1);
}

}  // namespace

ParamValueList FormatParamValueList(const PrinterModel& model, int number) {
  const bool speed = number == "Speed"_param;
  if (!speed && number != "Darkness"_param) return {};
  const std::string_view unit = speed ? ModelString(model, "SpeedUnit") : "";
  const int32_t divisor = speed ? model.Capabilities["SpeedFactor"_param] : 0;
  int32_t values[64];
  ParseIntList(ModelString(model, speed ? "SpeedLimits" : "DarknessLimits"), values, kEndOfList);

  ParamValueList result;
  for (int i = 0; values[i] != kEndOfList; ++i) {
    result.List.append(i > 0 ? "|" : "").append(FormatDecimalPadded(values[i])).append("|");
    result.List += FormatParamValueName(i, values[i], divisor, unit);
  }
  if (unit.find('|') == std::string_view::npos) result.Unit = unit;
  return result;
}

}  // namespace thermdrv
