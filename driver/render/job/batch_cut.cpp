#include "driver/render/job/batch_cut.h"

#include "driver/render/context/job_kinds.h"
#include "driver/render/context/job_output.h"
#include "driver/render/elements/model_escapes.h"
#include "driver/render/job/job_buffer.h"
#include "driver/render/templates/expand.h"

namespace thermdrv {
namespace {

// A number of labels that no job reaches. With it, the cutter stays enabled but never cuts.
constexpr int32_t kNoCutYet = 9999;

bool CutsBehindJob(DriverPdev& pdev) {
  return (pdev.Param("BatchCut"_param) || pdev.Param("AdvancedCut"_param)) &&
         pdev.Param("Cutter"_param) == 0 && !IsPrivateMode(pdev) && PassCount(pdev) < 2 &&
         !NeedsJobBuffer(pdev);
}

std::string ExpandWithoutCut(DriverPdev& pdev) {
  const DriverDevMode settings = pdev.DevMode;
  pdev.SetParams({{"BatchCut"_param, 0}, {"AdvancedCut"_param, 0}, {"Cutter"_param, kNoCutYet}});
  std::string commands;
  ExpandSlot(pdev, "EndPage"_slot, commands);
  pdev.DevMode = settings;
  return commands;
}

}  // namespace

void SendPageEnd(DriverPdev& pdev) {
  if (!CutsBehindJob(pdev)) {
    SendModelEscape(pdev, "EndPage"_slot);
    return;
  }
  pdev.PageEnd.WithoutCut = ExpandWithoutCut(pdev);
  ExpandSlot(pdev, "EndPage"_slot, pdev.PageEnd.WithCut);
  pdev.PageEnd.IsHeld = true;
  pdev.Writer.StartBuffering();
}

void SendPageChecksum(DriverPdev& pdev) {
  if (!pdev.PageEnd.IsHeld) {
    pdev.SetParam("CrcPage"_param, pdev.PageChecksum);
    SendModelEscape(pdev, "EndCrcPage"_slot);
    return;
  }
  for (std::string* const pageEnd : {&pdev.PageEnd.WithoutCut, &pdev.PageEnd.WithCut}) {
    pdev.SetParam("CrcPage"_param, PageChecksumWith(pdev, *pageEnd));
    std::string checksum;
    ExpandSlot(pdev, "EndCrcPage"_slot, checksum);
    *pageEnd += checksum;
  }
}

void ReleasePageEnd(DriverPdev& pdev, bool isLastPage) {
  if (!std::exchange(pdev.PageEnd.IsHeld, false)) return;
  const std::string rest = pdev.Writer.TakeBuffer();
  SpoolWrite(pdev, isLastPage ? pdev.PageEnd.WithCut : pdev.PageEnd.WithoutCut, Markers::Keep);
  SpoolWrite(pdev, rest, Markers::Keep);
}

}  // namespace thermdrv
