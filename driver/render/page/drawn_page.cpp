#include "driver/render/page/drawn_page.h"

#include "driver/render/context/driver_pdev.h"
#include "driver/render/elements/model_escapes.h"
#include "driver/render/elements/placement.h"
#include "driver/render/page/band.h"
#include "driver/render/page/page_elements.h"
#include "driver/render/page/page_frame.h"
#include "driver/render/page/page_steps.h"

namespace thermdrv {
namespace {

void SendRaster(DriverPdev& pdev, const platform::SURFOBJ& band) {
  SendPlainEscape(pdev, "BeforeGraphic"_slot);
  pdev.PageState = PageStage::Raster;
  const bool takesOneGraphic = pdev.Param("GrMaxCount"_param) == 1;
  if (takesOneGraphic) {
    pdev.BandRect = InkBoundsOf(pdev, band);
    if (pdev.BandRect.Height() > 0) SendBandGraphic(pdev, band);
    return;
  }
  pdev.BandRect = FullBandRect(pdev);
  if (pdev.FreeMem >= 0) SendBandGraphic(pdev, band);
  if (pdev.FreeMem >= 0)
    SendPlainEscape(pdev, "AfterGraphic"_slot);
  else
    PrintOutOfMemoryNotice(pdev);
}

}  // namespace

void SendDrawnPage(DriverPdev& pdev, const platform::SURFOBJ& band) {
  pdev.PageState = PageStage::Idle;
  pdev.TextObjectCount = pdev.BarcodeObjectCount = 0;
  StartPageOutput(pdev);
  if (pdev.Param("PageHeight"_param) < pdev.Param("MinVBlockSize"_param)) {
    pdev.PageState = PageStage::Abandoned;
    return;
  }
  if (ElementsBeforeRaster(pdev)) {
    pdev.PageState = PageStage::Elements;
    SendElementsFirst(pdev);
  }
  SendRaster(pdev, band);

  pdev.PageState = PageStage::Elements;
  pdev.BandRect = PageRect(pdev);
  SendPagePasses(pdev);
  FlushPageBuffer(pdev);
  pdev.PageState = PageStage::Idle;
}

}  // namespace thermdrv
