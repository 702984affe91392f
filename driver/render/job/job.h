// The commands that open and close a job. The first element opens the job, so a document without
// pages sends nothing.
#pragma once

#include <cstdint>

namespace thermdrv {

struct DriverPdev;

// Starts the job and the printer's page if that has not happened yet. Call it before every element.
void BeginJobOutput(DriverPdev& pdev);

// Begins a job that prints a stored form. It does not need the model's StartDoc commands.
void BeginRecallJob(DriverPdev& pdev);

void EndJobOutput(DriverPdev& pdev);

// Why the printer's page is cleared; the template ClearPrinter reads this as "Reason".
enum class ClearReason : int32_t { NewPage = 1, OutOfMemory = 2, Requested = 3 };

// Clears the printer's page and forgets all that was queued or downloaded for it.
void StartNewPage(DriverPdev& pdev, ClearReason reason);

// Sets the parameters with the page's original size in tenths of a millimetre, for templates.
void SetOriginalPageParams(DriverPdev& pdev);

}  // namespace thermdrv
