// The commands that open and close a job. It is opened by its first element, so that a document
// without pages sends nothing.
#pragma once

#include <cstdint>

namespace thermdrv {

struct DriverPdev;

// Starts the job and the printer's page, unless they are started. Call it before every element.
void BeginJobOutput(DriverPdev& pdev);

// The same start for a job that prints a stored form: it has no commands of the model.
void BeginRecallJob(DriverPdev& pdev);

void EndJobOutput(DriverPdev& pdev);

// As the template ClearPrinter reads it.
enum class ClearReason : int32_t { NewPage = 1, OutOfMemory = 2, Requested = 3 };

// Clears the printer's page and forgets all that was queued or downloaded for it.
void StartNewPage(DriverPdev& pdev, ClearReason reason);

// Sets the lengths in tenths of a millimetre that the commands of a page may need.
void SetOriginalPageParams(DriverPdev& pdev);

}  // namespace thermdrv
