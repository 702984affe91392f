#include "driver/render/label_program/test_label.h"

#include "driver/render/context/driver_pdev.h"
#include "driver/render/page/page_frame.h"

namespace thermdrv {

void PrintTestLabel(DriverPdev& pdev, const std::function<void(Point)>& draw) {
  pdev.SetParams({{"Cutter"_param, 0}, {"Quantity"_param, 1}});
  pdev.CurrentPass = 0;
  StartPageOutput(pdev);
  const PageStage before = std::exchange(pdev.PageState, PageStage::Elements);
  draw({10, 10});
  SendPagePasses(pdev);
  pdev.PageState = before;
}

}  // namespace thermdrv
