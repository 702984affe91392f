// Buffers a job for printers that must receive its length at the beginning. The model's template
// contains "[]" in that place, and the job is only sent when its length is known.
#pragma once

namespace thermdrv {

struct DriverPdev;

bool NeedsJobBuffer(DriverPdev& pdev);

// Starts buffering if NeedsJobBuffer() is true.
void StartJobBuffer(DriverPdev& pdev);

// Sends the buffered data with its length, and continues buffering.
void FlushJobBuffer(DriverPdev& pdev);

}  // namespace thermdrv
