// What several template functions, and the interpreter, ask about the job.
#pragma once

#include <string>
#include <string_view>

#include "driver/render/templates/functions/function_table.h"

namespace thermdrv {

inline bool PrinterTypeIn1To15(const DriverPdev& pdev) {
  return pdev.PrinterType() >= 1 && pdev.PrinterType() <= 15;
}

// The printer is set to take printable characters in place of ESC, STX and the like.
bool UsesPrintableControls(DriverPdev& pdev);

// The printer is set to take control characters in place of '^', '~' and ','.
inline bool UsesSubstituteControls(DriverPdev& pdev) {
  return pdev.Param("Switch2"_param) == 1;
}

// The number of the variable that the element shows or the slot defines.
int32_t GetCurrentVariableId(const TemplateCall& call);

// The printer, not the label program, fills in the variables.
bool VariablesInUse(DriverPdev& pdev);

// The index under which the printer knows the variable; -1 when it knows none.
int32_t PrinterVariableIndex(DriverPdev& pdev, int32_t number);

// Null for an index outside the list.
const Variable* VariableAt(const DriverPdev& pdev, int32_t index);

// Between the label program's data prefix and suffix.
std::string WrapPageData(const DriverPdev& pdev, std::string_view data);

}  // namespace thermdrv
