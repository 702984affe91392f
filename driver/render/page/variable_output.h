// Defines a label program's variables in the printer, or gives those of a stored form their values.
#pragma once

namespace thermdrv {

struct DriverPdev;

// Whether the printer is told of variables in this job.
bool SendsVariables(const DriverPdev& pdev);

void SendRecallVariables(DriverPdev& pdev);

}  // namespace thermdrv
