// Template functions for printers that print dates and times from their own clock.
#include <algorithm>

#include "base/one_of.h"
#include "driver/modeldb/text/format_text.h"
#include "driver/render/escaping/pictures.h"
#include "driver/render/symbologies/check_digits.h"
#include "driver/render/templates/functions/byte_forms.h"
#include "driver/render/templates/functions/domino_fields.h"
#include "driver/render/templates/functions/job_queries.h"

namespace thermdrv {
namespace {

struct ClockOffsets {
  explicit ClockOffsets(DriverPdev& pdev)
      : Days(pdev.Param("DateTimeOffset1"_param)),
        Months(pdev.Param("DateTimeOffset2"_param)),
        Years(pdev.Param("DateTimeOffset3"_param)) {}

  int32_t Days, Months, Years;  // for a time, Years contains the hours
};

std::string OffsetCommands(DriverPdev& pdev) {
  constexpr int32_t kTime = 1, kDate = 2;
  const ClockOffsets offsets(pdev);
  std::string commands;
  const auto add = [&](int32_t kind, char letter, int32_t offset) {
    if (pdev.Param("Flag"_param) & kind && offset != 0)
      commands += FormatText("\033WP%c", letter) + FormatDecimalPadded(offset, 2);
  };
  add(kDate, 'D', offsets.Days);
  add(kDate, 'M', offsets.Months);
  add(kDate, 'Y', offsets.Years);
  add(kTime, 'H', offsets.Years);
  return commands;
}

std::string OffsetsInBrackets(DriverPdev& pdev, std::string_view fields) {
  RequireFit(2 * fields.size());
  if (fields.find(']') == std::string_view::npos) return std::string(fields);
  const auto [days, months, years] = ClockOffsets(pdev);
  return ReplaceByte(fields, ']', FormatText(":%d,%d,%d]", days, months, years));
}

std::string OffsetsAfterPercent(DriverPdev& pdev, std::string_view fields) {
  const auto [days, months, years] = ClockOffsets(pdev);
  return ReplaceByte(fields, '%',
                     days > 0 ? FormatText("%%d%d", years * 365 + months * 30 + days)
                              : FormatText("%%m%d", years * 12 + months));
}

std::string FormatOfPicture(DriverPdev& pdev, std::string_view picture) {
  const auto time = FindPictureFormat(pdev.Model->TimePictures, picture);
  return time ? std::string(*time) : LookupPicture(pdev.Model->DatePictures, picture);
}

std::string_view FormatOfVariable(DriverPdev& pdev, int32_t index) {
  const Variable* variable = VariableAt(pdev, index);
  if (!variable) return {};
  const std::string_view picture = variable->Values[kCurrentValue];
  const auto date = FindPictureFormat(pdev.Model->DatePictures, picture);
  return date ? *date : FindPictureFormat(pdev.Model->TimePictures, picture).value_or("");
}

// Returns the offsets of a variable: months, days and years of a date, or hours, minutes and
// seconds of a time.
std::string OffsetsOfVariable(DriverPdev& pdev, int32_t index) {
  const Variable* variable = VariableAt(pdev, index);
  if (!variable) return {};
  const char comma = UsesSubstituteControls(pdev) ? '\x1F' : ',';
  const auto join = [&](int32_t a, int32_t b, int32_t c) {
    return FormatText("%d%c%d%c%d", a, comma, b, comma, c);
  };
  const VariableDefinition& clock = variable->Definition;
  const std::string_view picture = variable->Values[kCurrentValue];
  if (FindPictureFormat(pdev.Model->DatePictures, picture))
    return join(clock.DateTimeOffset2, clock.DateTimeOffset1, clock.DateTimeOffset3);
  if (FindPictureFormat(pdev.Model->TimePictures, picture))
    return join(clock.DateTimeOffset3, clock.DateTimeOffset2, clock.DateTimeOffset1);
  return {};
}

// Expands digits by the rule that expands a UPC-E number, starting after the first digit.
std::string WithSuppressedZeros(std::string digits) {
  digits.resize(7, '0');
  return digits.front() + ExpandUpcE(digits.substr(1));
}

std::string DominoClockField(const DriverPdev& pdev, const Variable& variable) {
  const bool date = pdev.ElementKind == kDateField;
  const std::string format = LookupPicture(
      date ? pdev.Model->DatePictures : pdev.Model->TimePictures, variable.Values[kCurrentValue]);
  const std::string_view text = format;
  if (date && pdev.DateTimeOffset2 > 0)
    return FormatText("{SB1:\"%s\",M,%d}", text, pdev.DateTimeOffset2);
  if (date && pdev.DateTimeOffset1 > 0)
    return FormatText("{SB1:\"%s\",D,%d}", text, pdev.DateTimeOffset1);
  return FormatText("{T:\"%s\"}", text);
}

std::string DominoCounterField(const Variable& variable) {
  constexpr std::string_view kLargest = "99999999999999";
  const VariableDefinition& counter = variable.Definition;
  if (!counter.PrintOptions[0] && !counter.PrintOptions[1]) return {};
  return FormatText("{I:%s,%d,%s,%d,%d}", std::string_view(variable.Values[kCurrentValue]),
                    int{counter.Size}, kLargest.substr(0, std::max<int>(counter.Size, 0)),
                    int{counter.CountStep}, int{counter.CountNum});
}

// Returns the element's variable as a field, or the element's data if there is no variable.
std::string BuildDominoFieldText(const DriverPdev& pdev) {
  constexpr size_t kLongest = 1023;
  const Variable* variable =
      pdev.ElementFont >= 0 ? pdev.Variables.Find(pdev.ElementFont) : nullptr;
  std::string text;
  if (variable && base::IsOneOf(pdev.ElementKind, kTimeField, kDateField))
    text = DominoClockField(pdev, *variable);
  if (variable && pdev.ElementKind == kPlainField) text = DominoCounterField(*variable);
  if (!text.empty()) text = variable->Values[kPrefixValue] + text + variable->Values[kSuffixValue];
  return text.empty() || text.size() > kLongest ? std::string(pdev.PageData) : text;
}

template <std::string DominoMessage::*kPart>
std::string Domino(DriverPdev& pdev) {
  return ParseDominoFields(BuildDominoFieldText(pdev)).*kPart;
}

constexpr FunctionBinding kBindings[] = {
    Bind<OffsetCommands>("DateTime"),
    Bind<OffsetsInBrackets>("DateTimeOrv"),
    Bind<OffsetsAfterPercent>("RTCOffsetImaje"),
    Bind<FormatOfPicture>("GetDateTimeMask"),
    Bind<FormatOfVariable>("DateTimeFormat"),
    Bind<OffsetsOfVariable>("DateTimeOffsetZPL"),
    Bind<WithSuppressedZeros>("SUPRESS"),
    Bind<Domino<&DominoMessage::Text>>("DominoData"),
    Bind<Domino<&DominoMessage::Record>>("DominoMsg"),
};

}  // namespace

std::span<const FunctionBinding> ClockFunctions() {
  return kBindings;
}

}  // namespace thermdrv
