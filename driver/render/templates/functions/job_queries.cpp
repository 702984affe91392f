#include "driver/render/templates/functions/job_queries.h"

#include "base/fixed_text.h"
#include "driver/render/context/job_kinds.h"
#include "driver/render/variables/variable_refs.h"

namespace thermdrv {

bool UsesPrintableControls(DriverPdev& pdev) {
  return PrinterTypeIn1To15(pdev) && (IsLabelProgramMode2(pdev) || pdev.Param("Switch5"_param));
}

int32_t GetCurrentVariableId(const TemplateCall& call) {
  constexpr size_t kLongestNumber = 31;
  if (call.Slot >= "RFIDBlock"_slot && call.Slot <= "RFIDBlockExp"_slot)
    return ParseDecimal(call.Pdev.PageData.substr(0, kLongestNumber));
  return call.Slot == "RecallVariable"_slot ? call.Pdev.Param("ID"_param) : call.Pdev.ElementFont;
}

bool VariablesInUse(DriverPdev& pdev) {
  return pdev.Param("SendVariables"_param) || IsLabelProgramMode1Or4(pdev) || IsRecallJob(pdev);
}

int32_t PrinterVariableIndex(DriverPdev& pdev, int32_t number) {
  return number >= 1 && VariablesInUse(pdev) ? FindVariableIndex(pdev, number, true) : -1;
}

const Variable* VariableAt(const DriverPdev& pdev, int32_t index) {
  return index >= 0 && index < pdev.Variables.Count() ? &pdev.Variables[index] : nullptr;
}

std::string WrapPageData(const DriverPdev& pdev, std::string_view data) {
  return std::string(base::TextOf(pdev.JobInfo.DataPrefix))
      .append(data)
      .append(base::TextOf(pdev.JobInfo.DataSuffix));
}

}  // namespace thermdrv
