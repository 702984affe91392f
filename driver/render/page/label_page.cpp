#include "driver/render/page/label_page.h"

#include "driver/render/context/job_kinds.h"
#include "driver/render/elements/custom_commands.h"
#include "driver/render/elements/model_escapes.h"
#include "driver/render/job/job.h"
#include "driver/render/job/job_buffer.h"
#include "driver/render/job/monitor_markers.h"
#include "driver/render/page/page_elements.h"
#include "driver/render/page/page_frame.h"
#include "driver/render/page/page_steps.h"
#include "driver/render/page/variable_output.h"

namespace thermdrv {
namespace {

using enum PageStage;

// ---- Overlays

void SendOverlayStart(DriverPdev& pdev) {
  if (pdev.OverlayControl.RecordLength == 0 || pdev.OverlayControl.SendStart)
    SendPlainEscape(pdev, "OverlayStart"_slot);
}

void SendOverlayElements(DriverPdev& pdev) {
  SendQueuedElements(pdev, kOverlayElement | kAnyElement, OverlayElements::Release);
}

void SendOverlay(DriverPdev& pdev) {
  // These printers store a single overlay for several jobs, so the label program decides when it
  // ends.
  const bool isOpenEnded = pdev.PrinterType() == 980;
  if (!isOpenEnded && pdev.OverlayElementCount == 0) return;
  SendOverlayElements(pdev);
  if (!isOpenEnded || pdev.OverlayControl.RecordLength == 0 || pdev.OverlayControl.SendEnd)
    SendPlainEscape(pdev, "OverlayEnd"_slot);
}

// ---- Printers that have each side composed anew

PageStage StartSides(DriverPdev& pdev) {
  BeginJobOutput(pdev);
  pdev.LastFieldExtent = pdev.PageElementCount = 0;
  pdev.LastTextKey = {};
  SendMonitorMarker(pdev, MonitorMarker::PageStart);
  SendPageHeader(pdev);
  if (pdev.Param("OverlayTop"_param)) SendOverlayStart(pdev);
  return FixedRaster;
}

void SendOverlayOfSide(DriverPdev& pdev) {
  const bool sideHasOverlay = (pdev.Param("OverlayTop"_param) && pdev.CurrentPass == 0) ||
                              (pdev.Param("OverlayBottom"_param) && pdev.CurrentPass == 1);
  if (!sideHasOverlay)
    SendOverlayElements(pdev);
  else if (!std::exchange(pdev.OverlayStored, true))
    SendOverlay(pdev);
}

PageStage EndSide(DriverPdev& pdev) {
  pdev.ElementCount = ElementNumber(pdev);
  FinishPageSide(pdev);
  if (pdev.CurrentPass != 0) return Idle;
  SendPageHeader(pdev);
  pdev.CurrentPass = 1;
  return FixedRaster;
}

// ---- All other printers

// Pictures of both kinds are sent before all elements.
bool PageUsesRasterStage(DriverPdev& pdev) {
  return (pdev.Param("DrawMode"_param) == 3 && UpdatesStoredLabel(pdev)) ||
         (pdev.Family() == 246 && IsLabelProgramMode1Or4(pdev));
}

PageStage StartPageComposition(DriverPdev& pdev) {
  pdev.BandPending = false;
  if (ComposesEachPassAnew(pdev)) return StartSides(pdev);
  StartPageOutput(pdev);
  const bool hasOverlay = IsOverlayPage(pdev);
  if (!hasOverlay && ElementsBeforeRaster(pdev)) return FixedElements;
  SendPlainEscape(pdev, "BeforeGraphic"_slot);
  if (hasOverlay && pdev.OverlayStored) return Raster;
  if (hasOverlay && pdev.Param("UseOverlay"_param)) SendOverlayStart(pdev);
  return FixedRaster;
}

PageStage AskForVariables(DriverPdev& pdev) {
  if (!SendsVariables(pdev)) return StartPageComposition(pdev);
  pdev.Variables.Clear();
  return CountingVariables;
}

PageStage StartLabel(DriverPdev& pdev) {
  if (pdev.Param("UseSameID"_param)) {
    if (pdev.Param("Download"_param) == 1) pdev.OverlayElementCount = 0;
    pdev.PageElementCount = 0;
  }
  StartJobBuffer(pdev);
  return AskForVariables(pdev);
}

enum class Counters { Keep, Reset };

PageStage FinishPage(DriverPdev& pdev, Counters counters) {
  SendPagePasses(pdev);
  if (counters == Counters::Reset &&
      (pdev.Param("Download"_param) == 0 || UpdatesStoredLabel(pdev)))
    pdev.OverlayElementCount = pdev.PageElementCount = 0;
  if (pdev.PrinterType() == 1010) pdev.PageGraphics.clear();
  return Idle;
}

PageStage GiveUpPictures(DriverPdev& pdev) {
  PrintOutOfMemoryNotice(pdev);
  return Elements;
}

PageStage EndFixedRaster(DriverPdev& pdev) {
  if (pdev.FreeMem < 0) return GiveUpPictures(pdev);
  if (PageUsesRasterStage(pdev)) return Raster;
  SendPlainEscape(pdev, "AfterGraphic"_slot);
  return ElementsBeforeRaster(pdev) ? FinishPage(pdev, Counters::Reset) : FixedElements;
}

PageStage EndRaster(DriverPdev& pdev) {
  // The memory may be full of pictures from earlier labels. So it is cleared once before giving up.
  if (pdev.FreeMem < 0) return pdev.BandPending ? GiveUpPictures(pdev) : OutOfMemory;
  pdev.BandPending = false;
  return PageUsesRasterStage(pdev) ? FixedElements : Elements;
}

PageStage EndFixedElements(DriverPdev& pdev) {
  if (IsOverlayPage(pdev)) {
    if (pdev.Param("Overlay"_param) && !LabelJobSkipsOverlay(pdev)) SendOverlay(pdev);
    if (!LosesOverlay(pdev)) pdev.OverlayStored = true;
    return PageUsesRasterStage(pdev) ? Elements : Raster;
  }
  if (ElementsBeforeRaster(pdev)) {
    SendElementsFirst(pdev);
    SendPlainEscape(pdev, "BeforeGraphic"_slot);
    return FixedRaster;
  }
  FinishPage(pdev, Counters::Reset);
  FlushPageBuffer(pdev);
  return Idle;
}

PageStage StepPage(DriverPdev& pdev) {
  switch (pdev.PageState) {
    case Idle:
      return StartLabel(pdev);
    case OutOfMemory:
      StartNewPage(pdev, ClearReason::OutOfMemory);
      pdev.BandPending = true;
      return FixedRaster;
    case FixedRaster:
      return EndFixedRaster(pdev);
    case Raster:
      return EndRaster(pdev);
    case FixedElements:
      return EndFixedElements(pdev);
    case Elements:
      return FinishPage(pdev, Counters::Keep);
    default:
      return Abandoned;
  }
}

PageStage StepSide(DriverPdev& pdev) {
  switch (pdev.PageState) {
    case Idle:
      pdev.CurrentPass = 0;
      return AskForVariables(pdev);
    case FixedRaster:
      return FixedElements;
    case FixedElements:
      SendOverlayOfSide(pdev);
      return Raster;
    case Raster:
      return Elements;
    case Elements:
      return EndSide(pdev);
    default:
      return Abandoned;
  }
}

// ---- Jobs that print a stored form

void StartRecall(DriverPdev& pdev) {
  SendMonitorMarker(pdev, MonitorMarker::CheckBeforePage);
  if (pdev.CurrentPass == 1 || PassCount(pdev) < 2) {
    SendCustomCommand(pdev, CustomCommand::BeforeStartPage);
    SendCustomCommand(pdev, CustomCommand::AfterStartPage);
  }
  SendMonitorMarker(pdev, MonitorMarker::PageStart);
  pdev.RecallElementCount = 0;
  SendModelEscape(pdev, "RecallStart"_slot);
}

PageStage StartRecalledLabel(DriverPdev& pdev) {
  BeginRecallJob(pdev);
  pdev.CurrentPass = 0;
  StartRecall(pdev);
  pdev.Variables.Clear();
  return CountingRecallVariables;
}

PageStage EndRecallPass(DriverPdev& pdev) {
  SendModelEscape(pdev, "RecallEnd"_slot);
  SendMonitorMarker(pdev, MonitorMarker::PageEnd);
  if (pdev.CurrentPass >= PassCount(pdev) - 1) return Idle;
  ++pdev.CurrentPass;
  StartRecall(pdev);
  return StoringRecallVariables;
}

PageStage NextStage(DriverPdev& pdev) {
  switch (pdev.PageState) {
    case CountingVariables:
      return StoringVariables;
    case StoringVariables:
      return StartPageComposition(pdev);
    case CountingRecallVariables:
      return StoringRecallVariables;
    case StoringRecallVariables:
      SendRecallVariables(pdev);
      return RecallElements;
    case RecallElements:
      return EndRecallPass(pdev);
    default:
      if (ComposesEachPassAnew(pdev)) return StepSide(pdev);
      return pdev.PageState == Idle && IsRecallJob(pdev) ? StartRecalledLabel(pdev)
                                                         : StepPage(pdev);
  }
}

}  // namespace

void StepLabelPage(DriverPdev& pdev) {
  pdev.PageState = NextStage(pdev);
}

}  // namespace thermdrv
