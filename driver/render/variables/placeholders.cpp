#include "driver/render/variables/placeholders.h"

#include <algorithm>

#include "base/fixed_text.h"
#include "driver/render/context/driver_pdev.h"
#include "driver/render/escaping/escape_data.h"
#include "driver/render/escaping/escape_rules.h"
#include "driver/render/escaping/pictures.h"
#include "driver/render/variables/clock_expression.h"
#include "driver/render/variables/variable_refs.h"

namespace thermdrv {
namespace {

// Families, named after how their printers fill in date and time.
constexpr int32_t kSecondClockFormats = 201;
constexpr int32_t kClockTerms = 203;
constexpr int32_t kFieldDefinitions = 226;
constexpr int32_t kSetSwitchesInData = 249;

Escaping EscapingOf(DriverPdev& pdev) {
  return static_cast<Escaping>(pdev.Param("EscapingType"_param));
}

// Returns the start of a reference to a variable as it looks after escaping.
std::string_view PlaceholderPrefix(DriverPdev& pdev) {
  if (EscapingOf(pdev) == Escaping::DoubledHash) return "\033####";
  if (EscapingOf(pdev) == Escaping::ControlBytes) return "?\?[##";
  const bool hasHexEscapes =
      pdev.Family() == kSetSwitchesInData || pdev.Family() == kSecondClockFormats;
  return hasHexEscapes ? "\\1B##" : "\033##";
}

void RemoveSetSwitches(std::string& data) {
  constexpr std::string_view kSwitches = "569:;";
  std::string kept;
  for (size_t i = 0; i < data.size(); ++i) {
    if (data[i] == '>' && i + 1 < data.size() && kSwitches.find(data[i + 1]) != kSwitches.npos)
      ++i;
    else
      kept += data[i];
  }
  data = std::move(kept);
}

// Returns the number by which templates find the variable. 0 means none.
int32_t Handle(const DriverPdev& pdev, const Variable& variable) {
  return pdev.Variables.IndexOf(variable) + 1;
}

std::string ClockTerm(DriverPdev& pdev, const Variable& clock) {
  constexpr size_t kLongestTimePicture = 5;
  constexpr int kMostDays = 253, kMostMinutes = 1440;
  const VariableDefinition& d = clock.Definition;
  const bool isDate = clock.Values[kCurrentValue].size() > kLongestTimePicture;
  const int offset = isDate ? std::min(d.DateTimeOffset1 + 30 * d.DateTimeOffset2, kMostDays)
                            : std::min(d.DateTimeOffset2 + 60 * d.DateTimeOffset3, kMostMinutes);
  pdev.SetParam(isDate ? "Switch13"_param : "Switch12"_param, Handle(pdev, clock));
  std::string term = isDate ? "\"TD" : "\"TT";
  if (offset > 0) term += '+' + std::to_string(offset);
  return term + '"';
}

// Stores the field's variable and column for the templates, in two of the parameters Switch11 to
// Switch16. They have room for three fields.
std::string ReserveField(DriverPdev& pdev, const Variable& variable, std::string_view before) {
  int pair = "Switch11"_param;
  while (pair < "Switch15"_param && pdev.Param(pair) != 0) pair += 2;
  pdev.SetParams({{pair, Handle(pdev, variable)}, {pair + 1, CountColumns(before) + 1}});
  return "999999";
}

std::string ValueOf(DriverPdev& pdev, const Variable& variable, std::string_view before) {
  if (pdev.Family() == kFieldDefinitions) return ReserveField(pdev, variable, before);
  if (pdev.Family() == kClockTerms) return ClockTerm(pdev, variable);
  if (UseAltEscapingType2(pdev))
    return std::string("\"+").append(base::TextOf(variable.Definition.PrinterName)) + "+\"";
  return variable.Values[kCurrentValue];
}

void TurnPictureIntoFormat(DriverPdev& pdev, const Variable& clock, std::string& text) {
  const auto date = FindPictureFormat(pdev.Model->DatePictures, text);
  const auto format = date ? date : FindPictureFormat(pdev.Model->TimePictures, text);
  if (!format) return;
  text = *format;
  const VariableDefinition& d = clock.Definition;
  const bool moved = d.DateTimeOffset1 || d.DateTimeOffset2 || d.DateTimeOffset3;
  if (pdev.Family() != kSecondClockFormats || !moved) return;
  pdev.SetParam(date ? "Switch14"_param : "Switch15"_param, Handle(pdev, clock));
  std::ranges::replace(text, '%', date ? '{' : '#');
}

void InsertOffsets(const VariableDefinition& d, std::string& format) {
  if (d.DateTimeOffset1 <= 0 && d.DateTimeOffset2 <= 0 && d.DateTimeOffset3 <= 0) return;
  const std::string offset = d.DateTimeOffset1 > 0
                                 ? 'd' + std::to_string(365 * d.DateTimeOffset3 +
                                                        30 * d.DateTimeOffset2 + d.DateTimeOffset1)
                                 : 'm' + std::to_string(12 * d.DateTimeOffset3 + d.DateTimeOffset2);
  for (size_t at = 0; (at = format.find('%', at)) != std::string::npos;)
    format.insert(++at, offset);
}

std::string Replacement(DriverPdev& pdev, const Variable& variable, std::string_view before) {
  const VariableDefinition& d = variable.Definition;
  std::string text = ValueOf(pdev, variable, before);
  pdev.SetParams({{"DateTimeOffset1"_param, d.DateTimeOffset1},
                  {"DateTimeOffset2"_param, d.DateTimeOffset2},
                  {"DateTimeOffset3"_param, d.DateTimeOffset3}});
  TurnPictureIntoFormat(pdev, variable, text);
  if (EscapingOf(pdev) == Escaping::ControlBytes) InsertOffsets(d, text);
  return text;
}

}  // namespace

bool ReplaceVariablePlaceholders(DriverPdev& pdev, std::string& data, size_t capacity,
                                 bool isBarcode) {
  const bool hasSetSwitches = isBarcode && pdev.Family() == kSetSwitchesInData;
  if (hasSetSwitches) RemoveSetSwitches(data);
  const std::string_view prefix = hasSetSwitches ? ">791##" : PlaceholderPrefix(pdev);
  if (pdev.Family() == kFieldDefinitions)
    for (int number = "Switch11"_param; number <= "Switch16"_param; ++number)
      pdev.SetParam(number, 0);

  const size_t length = prefix.size() + kVariableNumberDigits;
  bool replaced = false;
  for (size_t at = 0; (at = data.find(prefix, at)) != std::string::npos; ++at) {
    const std::string_view digits =
        std::string_view(data).substr(at + prefix.size(), kVariableNumberDigits);
    if (!StartsWithDigits(digits, kVariableNumberDigits)) continue;
    const Variable* const variable = pdev.Variables.Find(ParseDecimal(digits));
    if (!variable) continue;
    const std::string text = Replacement(pdev, *variable, std::string_view(data).substr(0, at));
    if (data.size() - length + text.size() >= capacity) break;
    data.replace(at, length, text);
    replaced = true;
  }
  return replaced;
}

}  // namespace thermdrv
