#include "driver/render/context/job_kinds.h"

#include "base/one_of.h"

namespace thermdrv {

bool IsOverlayPage(DriverPdev& pdev) {
  const int32_t mode = pdev.Param("Download"_param);
  if (mode < 0 || mode == 3 || mode == 4 || mode == 7 || mode > 8) return true;
  if (mode == 6) return false;
  if (pdev.PrinterType() == 1100 && pdev.Param("Switch6"_param)) return false;
  return pdev.Param("UseOverlay"_param) && pdev.Param("Overlay"_param);
}

bool HasFieldDataMarkers(DriverPdev& pdev) {
  return base::IsOneOf(pdev.Family(), 201, 203, 231, 508) && pdev.Param("Switch7"_param);
}

}  // namespace thermdrv
