// The commands before and after the elements of every printed page.
#pragma once

namespace thermdrv {

struct DriverPdev;

// Starts the job if necessary, and sends the page's header unless DefersPageHeader().
void StartPageOutput(DriverPdev& pdev);

void SendPageHeader(DriverPdev& pdev);

// Sends the page's elements and its end commands, once for each print pass.
void SendPagePasses(DriverPdev& pdev);

// Ends the current side of a page, for printers whose sides are drawn separately
// (ComposesEachPassAnew).
void FinishPageSide(DriverPdev& pdev);

}  // namespace thermdrv
