// Some printers must be told a job's length at its start. The model's template writes "[]" there,
// and the job is held back until the length is known.
#pragma once

namespace thermdrv {

struct DriverPdev;

bool NeedsJobBuffer(DriverPdev& pdev);

// Starts to hold the job's bytes back, if NeedsJobBuffer().
void StartJobBuffer(DriverPdev& pdev);

// Writes the bytes held back so far, with their length, and continues to hold later ones back.
void FlushJobBuffer(DriverPdev& pdev);

}  // namespace thermdrv
