// Some printers must be told a job's length at its start. The model's template writes "[]" there,
// and the job is held back until the length is known.
#pragma once

namespace thermdrv {

struct DriverPdev;

bool NeedsJobBuffer(DriverPdev& pdev);

// Holds the bytes back from now on, when the printer needs that.
void StartJobBuffer(DriverPdev& pdev);

// Writes what was held back, with its length, and goes on holding back.
void FlushJobBuffer(DriverPdev& pdev);

}  // namespace thermdrv
