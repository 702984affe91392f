// Steps that the pages of applications and those of label programs have in common.
#pragma once

namespace thermdrv {

struct DriverPdev;

// Sends the elements of a printer that takes them before the page's pictures.
void SendElementsFirst(DriverPdev& pdev);

// Puts a text on the page that tells why pictures are missing.
void PrintOutOfMemoryNotice(DriverPdev& pdev);

// Some printers are told the length of each page: sends the one that is buffered.
void FlushPageBuffer(DriverPdev& pdev);

}  // namespace thermdrv
