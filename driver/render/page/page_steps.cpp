#include "driver/render/page/page_steps.h"

#include "driver/render/context/driver_pdev.h"
#include "driver/render/elements/placement.h"
#include "driver/render/job/job_buffer.h"
#include "driver/render/page/page_elements.h"
#include "driver/render/text/text_object.h"

namespace thermdrv {

void SendElementsFirst(DriverPdev& pdev) {
  if (!SendsBothPassesFirst(pdev)) return SendPageElements(pdev);
  for (const int32_t pass : {0, 1}) {
    pdev.CurrentPass = pass;
    SendPageElements(pdev);
  }
  pdev.CurrentPass = 0;
}

void PrintOutOfMemoryNotice(DriverPdev& pdev) {
  pdev.BandRect = PageRect(pdev);
  pdev.PageState = PageStage::Elements;
  EmitAnsiText(pdev, {.Position = {10, 10},
                      .Font = 1,
                      .XExp = 4,
                      .YExp = 4,
                      .Text = "OUT OF MEMORY!",
                      .Reference = pdev.BandRect});
}

void FlushPageBuffer(DriverPdev& pdev) {
  if (pdev.Family() == 510) FlushJobBuffer(pdev);
}

}  // namespace thermdrv
