// Lets a label program read and set the numbered parameters, and offer their values to the user.
#include <optional>

#include "base/one_of.h"
#include "driver/render/label_program/handlers.h"
#include "driver/render/templates/value_lists.h"

namespace thermdrv {
namespace {

constexpr int kNameSize = 32;

// The positions of the fields in the record of GetParamValueList.
constexpr int kCapacityAt = 10, kUnitAt = 18, kUnitSize = 16, kListAt = 42;

enum ValueKind { kNoValue = 0, kValueList = 1, kSingleValue = 2, kOrientationValue = 4 };

struct Option {
  ValueKind Kind;
  int32_t Value;
  // The position of the value in the DEVMODE, counted from its end, if the label program may change
  // it there. Otherwise 0.
  int32_t Position = 0;
};

Option JobSetting(DriverPdev& pdev, ValueKind kind, int number) {
  const size_t offset =
      offsetof(DriverDevMode, Private.Params) + sizeof(int32_t) * (number - kJobParams.First);
  return {kind, pdev.Param(number), static_cast<int32_t>(kDriverDevModeSize - offset)};
}

// Writes a list into the record. Returns false, with nothing written, when it exceeds the record's
// capacity.
bool PutList(RecordView record, std::string_view list) {
  if (std::ssize(list) >= record.Short(kCapacityAt)) return false;
  record.PutText(kListAt, list.size() + 1, list);
  return true;
}

void PutValuesOfModel(DriverPdev& pdev, RecordView record, int number) {
  const ParamValueList values = FormatParamValueList(*pdev.Model, number);
  PutList(record, values.List);
  record.PutWord(kCapacityAt, values.List.size());
  record.PutText(kUnitAt, kUnitSize, values.Unit.size() < kUnitSize ? values.Unit : "");
}

void PutHeadDarknesses(DriverPdev& pdev, RecordView record) {
  const std::string& list = ModelString(pdev, "MultiHeadDarkness");
  const bool needsMore = !PutList(record, list) && !list.empty();
  record.PutWord(kCapacityAt, list.size() + needsMore);
  record.Clear(kUnitAt, kUnitSize);
}

// Returns whether a label must be laid out from the other end of the print head.
bool IsMirrored(DriverPdev& pdev) {
  const bool isLandscape = (pdev.DevMode.Public.dmOrientation == DMORIENT_LANDSCAPE) !=
                           ((pdev.Param("RotateOrient"_param) & 1) != 0);
  const bool driverTurns = isLandscape && !pdev.Param("HWRotGR"_param);
  const int32_t guide = pdev.Param("HorzUAMode"_param), hand = pdev.Param("OppositeHanded"_param);
  const bool beginsAtGuide =
      guide == 0 || (guide == 1 && hand != 0) || (base::IsOneOf(guide, 2, 3) && hand == 1);
  return driverTurns == beginsAtGuide;
}

// Returns an option without a list of values. The numbers below 300 and 497 belong to the label
// program.
std::optional<Option> PlainOption(DriverPdev& pdev, int number) {
  switch (number) {
    case "Cutter"_param:
    case "BatchCut"_param:
    case "AdvancedCut"_param:
      return JobSetting(pdev, kSingleValue, number);
    case "Orientation"_param:
      return Option{
          kOrientationValue,
          (pdev.DevMode.Private.Flip180 != 0) != ((pdev.Param("RotateOrient"_param) & 2) != 0),
          kDriverDevModeSize - offsetof(DriverDevMode, Private.Flip180)};
    case 219:
      return Option{kSingleValue, pdev.Param("CutEnabled"_param)};
    case 251:
      return Option{kSingleValue, pdev.Param("RotateOrient"_param)};
    case 291:
      return Option{kSingleValue, IsMirrored(pdev)};
    case 497:
      return Option{kSingleValue, pdev.Param("DitherType"_param)};
  }
  if (number < kObjectCapabilities.First || number >= kCapabilities.End()) return std::nullopt;
  return Option{kSingleValue, pdev.Param(number)};
}

}  // namespace

int32_t QueryParamById(DriverPdev& pdev, RecordView record) {
  const int number = record.Short(2);
  record.PutText(4, kNameSize, GetParamName(number));
  record.PutLong(36, pdev.Param(number));
  return kEscapeDone;
}

int32_t QueryParamByName(DriverPdev& pdev, RecordView record) {
  const int number = GetParamIdByName(record.Text(4, kNameSize));
  record.PutWord(2, number);
  record.PutLong(36, pdev.Param(number));
  return kEscapeDone;
}

int32_t SetParamValue(DriverPdev& pdev, RecordView record) {
  pdev.SetParam(record.Short(2), record.Long(4));
  return kEscapeDone;
}

int32_t GetParamValueList(DriverPdev& pdev, RecordView record) {
  const int number = record.Short(2);
  std::optional<Option> option = PlainOption(pdev, number);
  if (option) {
    record.PutWord(kCapacityAt, 0);
  } else if (number == "Darkness"_param || number == "Speed"_param) {
    PutValuesOfModel(pdev, record, number);
    option = JobSetting(pdev, kValueList, number);
  } else if ((number >= "Switch1"_param && number <= "Switch4"_param) ||
             number == "Switch6"_param) {
    PutHeadDarknesses(pdev, record);
    option = JobSetting(pdev, kValueList, number);
  }
  record.PutWord(4, option ? option->Kind : kNoValue);
  if (option) {
    record.PutLong(12, option->Value);
    record.PutWord(16, option->Position);
  }
  PutWords(record, 34, {0, 0, 0, 0});
  return kEscapeDone;
}

}  // namespace thermdrv
