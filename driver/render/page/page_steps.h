// Common functions for the pages of applications and those of label programs.
#pragma once

namespace thermdrv {

struct DriverPdev;

// Sends the page's elements before its pictures, for printers with ElementsBeforeRaster().
void SendElementsFirst(DriverPdev& pdev);

// Prints "OUT OF MEMORY!" on the page, to explain why pictures are missing.
void PrintOutOfMemoryNotice(DriverPdev& pdev);

// Sends the buffered page, for printers that need each page's length in front of it.
void FlushPageBuffer(DriverPdev& pdev);

}  // namespace thermdrv
