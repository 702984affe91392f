// Sets the number of labels and the printer's actions between them: cutting, pausing, feeding or
// marking a batch. An option is identified by the number of the parameter that it sets.
#include <algorithm>
#include <vector>

#include "base/one_of.h"
#include "driver/render/job/job.h"
#include "driver/render/label_program/handlers.h"

namespace thermdrv {
namespace {

// Stands for the cutter in the records of early label programs.
constexpr int kAnyCutter = 1;

struct OptionRow {
  int32_t Family;
  std::string_view Name;
  int Number;
  int ShownValue = Number;
};

constexpr OptionRow kCutterRow = {0, "Cutter", "Cutter"_param};

// The options that a family of printers has in addition to its cutter.
constexpr OptionRow kOptionRows[] = {
    {201, "Pause Printer", "Switch13"_param},
    {204, "Pause Printer", "PauseLabel"_param},
    {205, "Batch Marker", "SensorType"_param},
    {205, "Batch Separator", "GapLen"_param, "SensorType"_param},
    {209, "Pause Printer", "SlashedZero"_param, "PauseLabel"_param},
    {209, "Material Feed", "Switch6"_param},
    {209, "Feed with Cut", "Switch7"_param},
    {237, "Cut Always", "Switch5"_param},
    {237, "Batch Separator", "Switch8"_param},
    {241, "Batch", "Switch1"_param},
    {241, "Double Batch", "Switch2"_param},
    {243, "Extend Label", "Switch4"_param},
    {243, "Extend and Cut", "Switch5"_param},
    {245, "Extend and Cut", "Switch6"_param},
    {515, "Batch Separator", "Switch9"_param},
};

std::vector<OptionRow> OptionsOf(DriverPdev& pdev) {
  std::vector<OptionRow> rows;
  for (const OptionRow& row : kOptionRows)
    if (row.Family == pdev.Family()) rows.push_back(row);
  const bool hasCutter = rows.empty() ? pdev.Param("CutEnabled"_param) : pdev.Family() != 205;
  if (hasCutter) rows.insert(rows.begin(), kCutterRow);
  return rows;
}

struct Request {
  int32_t Labels;
  int Option;
  int32_t Value;

  bool IsCutter() const { return Option == kAnyCutter || Option == "Cutter"_param; }
  bool IsOncePerJob() const { return Value == Labels; }
};

bool UsesCutter(const DriverPdev& pdev, const Request& request) {
  return request.IsCutter() ||
         (pdev.PrinterType() == 490 &&
          base::IsOneOf(request.Option, "Switch5"_param, "Switch8"_param)) ||
         (pdev.Family() == 205 &&
          base::IsOneOf(request.Option, "SensorType"_param, "GapLen"_param));
}

// Turns off all options that exclude each other, apart from the chosen one.
void ResetOptions(DriverPdev& pdev, const Request& request) {
  if (pdev.PrinterType() == 1100) pdev.SetParams({{"Switch4"_param, 0}, {"Switch5"_param, 0}});
  if (pdev.PrinterType() == 955) pdev.SetParam("Switch6"_param, 0);
  if (pdev.PrinterType() == 1190) pdev.SetParam("Switch9"_param, 0);
  if (base::IsOneOf(pdev.Family(), 209, 241))
    for (const OptionRow& row : kOptionRows)
      if (row.Family == pdev.Family())
        pdev.SetParam(row.Number, request.Option == row.Number && request.Value != 0);
  // A SensorType above 4 means that the batch marker or the batch separator is on.
  if (request.Option == "SensorType"_param && pdev.Param("SensorType"_param) > 4)
    pdev.SetParam("SensorType"_param, 0);
}

void SelectCutter(DriverPdev& pdev) {
  constexpr struct {
    int32_t Family;
    int Number;
    int32_t Value;
  } kSettings[] = {{209, "RibbonSaver"_param, 2},
                   {218, "PrintMode"_param, 2},
                   {237, "Switch8"_param, 0},
                   {241, "Switch5"_param, 0}};
  for (const auto& setting : kSettings)
    if (setting.Family == pdev.Family()) pdev.SetParam(setting.Number, setting.Value);
}

// Turns the chosen option on. `interval` is the old number of labels between two cuts. Returns the
// new one.
int32_t SelectOption(DriverPdev& pdev, const Request& request, int32_t interval) {
  constexpr int32_t kBatchMarker = 5, kBatchSeparator = 6;
  switch (request.Option) {
    case kAnyCutter:
    case "Cutter"_param:
      SelectCutter(pdev);
      return request.Value;
    case "SensorType"_param:
      pdev.SetParam("SensorType"_param, request.IsOncePerJob() ? kBatchMarker : 0);
      return 0;
    case "GapLen"_param:
      pdev.SetParam("SensorType"_param, request.IsOncePerJob() ? kBatchSeparator : 0);
      return 0;
    case "PauseLabel"_param:
    case "Switch9"_param:
    case "Switch13"_param:
      pdev.SetParam(request.Option, 1);
      return interval;
    case "Switch4"_param:
      pdev.SetParam(request.Option, 1);
      return 0;
    case "Switch5"_param:
      pdev.SetParams({{request.Option, 1}, {"Switch8"_param, 0}});
      return 1;
    case "Switch6"_param:
      pdev.SetParam(request.Option, 1);
      return 1;
    case "Switch8"_param:
      pdev.SetParam(request.Option, request.IsOncePerJob());
      return 1;
    default:
      if (pdev.Family() == 201) pdev.SetParam("Switch13"_param, 0);
      return 0;
  }
}

}  // namespace

int32_t ListCutterOptions(DriverPdev& pdev, RecordView record) {
  constexpr int kRowSize = 26;
  const std::vector<OptionRow> rows = OptionsOf(pdev);
  for (size_t i = 0; record.IsPresent() && i < rows.size(); ++i) {
    const RecordView row = record.Part(0, kRowSize * rows.size()).Part(kRowSize * i, kRowSize);
    row.PutWord(0, kRowSize);
    row.PutText(2, 16, rows[i].Name);
    PutWords(row, 18,
             {rows[i].Number == kCutterRow.Number, rows[i].Number, pdev.Param(rows[i].ShownValue),
              pdev.Param("CutMultiply"_param)});
  }
  return static_cast<int32_t>(rows.size());
}

int32_t SetPrintQuantity(DriverPdev& pdev, RecordView record) {
  const Request request = {record.Long(2), record.Word(6),
                           record.Holds(8, 2) ? record.Short(8) : int16_t{0}};
  const bool clearsPrinter = record.RecordLength() > 10 && record.Word(10) != 0;
  pdev.SetParam("CutterUsed"_param, UsesCutter(pdev, request));
  const bool intervalIsPrintMode = base::IsOneOf(pdev.Family(), 203, 235);
  const int32_t before = pdev.Param(intervalIsPrintMode ? "PrintMode"_param : "Cutter"_param);
  ResetOptions(pdev, request);
  const int32_t interval = pdev.Param("BatchCut"_param) && request.Option == 0
                               ? request.Labels
                               : SelectOption(pdev, request, before);

  // These printers expect the number of cuts instead of the number of labels.
  const bool countsCuts = pdev.Param("CutMultiply"_param) && interval != 0;
  pdev.SetParam("Quantity"_param,
                static_cast<int32_t>(int64_t{request.Labels} / (countsCuts ? interval : 1)));
  pdev.SetParam("Cutter"_param, interval);
  if (intervalIsPrintMode) pdev.SetParam("PrintMode"_param, interval);

  if (clearsPrinter && pdev.PageNum != 0) {
    StartNewPage(pdev, ClearReason::Requested);
    pdev.PageState = PageStage::Idle;
  }
  return kEscapeDone;
}

}  // namespace thermdrv
