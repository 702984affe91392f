#include "driver/render/page/variable_output.h"

#include <algorithm>

#include "base/fixed_text.h"
#include "driver/modeldb/text/numbers.h"
#include "driver/render/context/job_kinds.h"
#include "driver/render/elements/model_escapes.h"

namespace thermdrv {
namespace {

// Parses a counter's start value. Each '-' at its beginning reverses the sign.
int32_t CounterStart(std::string_view value) {
  const std::string_view signs = value.substr(0, value.find_first_not_of(" -"));
  const int32_t number = ParseDecimal(value.substr(signs.size()));
  return std::ranges::count(signs, '-') % 2 != 0 ? -number : number;
}

void SendVariable(DriverPdev& pdev, const Variable& variable) {
  const VariableDefinition& d = variable.Definition;
  const std::string& value = variable.Values[kCurrentValue];
  ResetObjectParams(pdev);
  pdev.SetParams({{"ID"_param, pdev.Variables.IndexOf(variable)},
                  {"Size"_param, d.Size},
                  {"CountStart"_param, CounterStart(value)},
                  {"width"_param, static_cast<int32_t>(value.size())},
                  {"CountStep"_param, d.CountStep},
                  {"CountNum"_param, d.CountNum},
                  {"DateTimeOffset1"_param, d.DateTimeOffset1},
                  {"DateTimeOffset2"_param, d.DateTimeOffset2},
                  {"DateTimeOffset3"_param, d.DateTimeOffset3},
                  {"Flag"_param, d.Kind}});
  pdev.SetPageData(base::TextOf(d.Prompt));
  SendModelEscape(pdev, IsRecallJob(pdev) ? "RecallVariable"_slot : "Variable"_slot);
}

}  // namespace

bool SendsVariables(const DriverPdev& pdev) {
  return IsLabelProgramMode1Or4(pdev) || ModelSendsVariables(pdev) || IsRecallJob(pdev);
}

void SendRecallVariables(DriverPdev& pdev) {
  if (!SendsVariables(pdev)) return;
  for (const Variable& variable : pdev.Variables) SendVariable(pdev, variable);
}

}  // namespace thermdrv
