// A cut behind the whole job stands in the commands of its last label. Which one that is shows only
// when the job ends, so the end of each page waits until then or until another page begins.
#pragma once

namespace thermdrv {

struct DriverPdev;

// Sends the model's commands for the end of a page. They and all that follows may be held back.
void SendPageEnd(DriverPdev& pdev);

// Sends the command with the page's checksum, right behind them.
void SendPageChecksum(DriverPdev& pdev);

// Sends what is held back.
void ReleasePageEnd(DriverPdev& pdev, bool isLastPage);

}  // namespace thermdrv
