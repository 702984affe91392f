// A cut after the whole job belongs to the commands of its last label. The driver knows the last
// label only when the job ends, so it holds each page's end commands back until the next page
// begins or the job ends.
#pragma once

namespace thermdrv {

struct DriverPdev;

// Sends the model's commands for the end of a page. In a job with a cut after its last label, they
// and all later bytes are held back.
void SendPageEnd(DriverPdev& pdev);

// Sends the command with the page's checksum. Call it right after SendPageEnd.
void SendPageChecksum(DriverPdev& pdev);

// Sends the bytes that are held back, with the cut when this was the last page.
void ReleasePageEnd(DriverPdev& pdev, bool isLastPage);

}  // namespace thermdrv
