// Information about the job for template functions and the interpreter.
#pragma once

#include <string>
#include <string_view>

#include "driver/render/templates/functions/function_table.h"

namespace thermdrv {

inline bool PrinterTypeIn1To15(const DriverPdev& pdev) {
  return pdev.PrinterType() >= 1 && pdev.PrinterType() <= 15;
}

// Returns whether the printer is configured to accept printable characters instead of control
// characters such as ESC and STX.
bool UsesPrintableControls(DriverPdev& pdev);

// Returns whether the printer is configured to accept control characters instead of '^', '~' and
// ','.
inline bool UsesSubstituteControls(DriverPdev& pdev) {
  return pdev.Param("Switch2"_param) == 1;
}

// The number of the variable that the current element shows or that the slot's command defines.
int32_t GetCurrentVariableId(const TemplateCall& call);

// Returns whether the printer, and not the label program, replaces the variables by their values.
bool VariablesInUse(DriverPdev& pdev);

// The printer's index of a variable; -1 when the printer does not know the variable.
int32_t PrinterVariableIndex(DriverPdev& pdev, int32_t number);

// The variable at an index of the list; null when the index is out of range.
const Variable* VariableAt(const DriverPdev& pdev, int32_t index);

// Encloses the data in the label program's prefix and suffix.
std::string WrapPageData(const DriverPdev& pdev, std::string_view data);

}  // namespace thermdrv
