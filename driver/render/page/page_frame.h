// The commands before and after the elements of every printed page.
#pragma once

namespace thermdrv {

struct DriverPdev;

// Starts the job if need be, and sends the page's header unless that waits for its end.
void StartPageOutput(DriverPdev& pdev);

void SendPageHeader(DriverPdev& pdev);

// The end of the page with its elements, once for each print pass.
void SendPagePasses(DriverPdev& pdev);

// The end of the current pass of a printer that has each side composed anew.
void FinishPageSide(DriverPdev& pdev);

}  // namespace thermdrv
