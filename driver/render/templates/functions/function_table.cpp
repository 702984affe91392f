#include "driver/render/templates/functions/function_table.h"

#include <algorithm>
#include <array>
#include <cassert>

namespace thermdrv {

FunctionBody GetFunctionBody(int row) {
  static const auto bodies = [] {
    std::array<FunctionBody, kTemplateFunctionCount> table{};
    for (const auto subject : {ClockFunctions, DataFunctions, EpcFunctions, GraphicRowFunctions,
                               JobFunctions, ModelFunctions, NumberFunctions, PositionFunctions,
                               RfidFunctions, StringFunctions, VariableFunctions})
      for (const FunctionBinding& binding : subject()) table[binding.Row] = binding.Body;
    assert(std::ranges::count(table, nullptr) == 0);
    return table;
  }();
  return bodies[row];
}

}  // namespace thermdrv
