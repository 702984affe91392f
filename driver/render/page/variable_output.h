// Sends a label program's variables to the printer: their definitions, or the values for a stored
// form.
#pragma once

namespace thermdrv {

struct DriverPdev;

// Returns whether this job sends variables to the printer.
bool SendsVariables(const DriverPdev& pdev);

void SendRecallVariables(DriverPdev& pdev);

}  // namespace thermdrv
