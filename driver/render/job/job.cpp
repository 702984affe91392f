#include "driver/render/job/job.h"

#include <algorithm>

#include "driver/render/context/job_kinds.h"
#include "driver/render/elements/custom_commands.h"
#include "driver/render/elements/graphic_numbers.h"
#include "driver/render/elements/model_escapes.h"
#include "driver/render/job/batch_cut.h"
#include "driver/render/job/job_buffer.h"
#include "driver/render/job/monitor_markers.h"
#include "driver/render/rfid/rfid_commands.h"

namespace thermdrv {
namespace {

void AnnounceJob(DriverPdev& pdev) {
  SendMonitorMarker(pdev, MonitorMarker::CheckBeforeJob);
  SendMonitorMarker(pdev, MonitorMarker::JobStart);
  SendCustomCommand(pdev, CustomCommand::BeforeStartDoc);
}

void StartJob(DriverPdev& pdev) {
  pdev.LastTextKey = {};
  ResetObjectParams(pdev);
  SetOriginalPageParams(pdev);
  pdev.SetParams({{"OrgFeedOffset"_param, pdev.Org.PeelOff},
                  {"OrgGapLen"_param, pdev.Org.GapLen},
                  {"OrgGapOffset"_param, pdev.Org.GapOffset},
                  {"OrgYOffset"_param, pdev.Org.YOffset},
                  {"OrgXOffset"_param, pdev.Org.XOffset}});
  AnnounceJob(pdev);
  pdev.ElementCount = 0;
  LoadRfidJobParams(pdev);
  SendModelEscape(pdev, "StartDoc"_slot);
  SendModelEscape(pdev, "StartDoc2"_slot);
  SendCustomCommand(pdev, CustomCommand::AfterStartDoc);
  pdev.JobStarted = true;
}

bool IsFontDownload(const DriverPdev& pdev) {
  return pdev.Download.LastChar != 0;
}

void SendJobEnd(DriverPdev& pdev) {
  ResetObjectParams(pdev);
  pdev.SetParams({{"ID"_param, pdev.GraphicCount}, {"CharNum"_param, ElementNumber(pdev)}});
  if (!IsFontDownload(pdev)) SendCustomCommand(pdev, CustomCommand::BeforeEndDoc);
  SendModelEscape(pdev, "EndDoc"_slot);
  if (!IsFontDownload(pdev)) SendCustomCommand(pdev, CustomCommand::AfterEndDoc);
}

// Returns how many bytes of the printer's memory are free on an empty page.
int32_t PrinterMemory(DriverPdev& pdev) {
  int64_t kilobytes = pdev.Param("MemorySize"_param);
  const bool hasFixedMemory = pdev.Family() == 207;
  if (hasFixedMemory) kilobytes = pdev.Param("AutoProduction"_param) == 1 ? 450 : 128;
  const bool imageSharesMemory = pdev.PrinterType() >= 400 && pdev.PrinterType() < 450;
  if (imageSharesMemory)
    kilobytes = std::max<int64_t>(kilobytes - pdev.Param("PageHeight"_param) * 103 / 1000 - 12, 0);
  return static_cast<int32_t>(std::clamp<int64_t>(kilobytes * 1024, INT32_MIN, INT32_MAX));
}

}  // namespace

void BeginJobOutput(DriverPdev& pdev) {
  if (IsRecallJob(pdev)) return;
  if (!pdev.PageStarted) ReleasePageEnd(pdev, false);
  if (!IsPrivateMode(pdev)) StartJobBuffer(pdev);
  if (!pdev.JobStarted) StartJob(pdev);
  if (!pdev.PageStarted) StartNewPage(pdev, ClearReason::NewPage);
  pdev.PageStarted = true;
}

void BeginRecallJob(DriverPdev& pdev) {
  if (std::exchange(pdev.JobStarted, true)) return;
  AnnounceJob(pdev);
  SendCustomCommand(pdev, CustomCommand::AfterStartDoc);
}

void EndJobOutput(DriverPdev& pdev) {
  ReleasePageEnd(pdev, true);
  if (IsRecallJob(pdev)) {
    SendCustomCommand(pdev, CustomCommand::BeforeEndDoc);
    SendCustomCommand(pdev, CustomCommand::AfterEndDoc);
    SendMonitorMarker(pdev, MonitorMarker::JobEnd);
    return;
  }
  if (IsPrivateMode(pdev)) DeleteDownloadedGraphics(pdev, pdev.GraphicCount);
  if (pdev.JobStarted) SendJobEnd(pdev);
  if (NeedsJobBuffer(pdev)) FlushJobBuffer(pdev);
  // The buffer would not be flushed again, but the monitor waits for the last marker.
  pdev.Writer.TakeBuffer();
  pdev.PageGraphics.clear();
  if (pdev.JobStarted && !IsFontDownload(pdev)) SendMonitorMarker(pdev, MonitorMarker::JobEnd);
}

void StartNewPage(DriverPdev& pdev, ClearReason reason) {
  ResetObjectParams(pdev);
  LoadRfidJobParams(pdev);
  pdev.SetParam("Reason"_param, static_cast<int32_t>(reason));
  SendModelEscape(pdev, "ClearPrinter"_slot);

  pdev.FreeMem = PrinterMemory(pdev);
  pdev.PageGraphics.clear();
  pdev.GraphicCount = pdev.OverlayElementCount = pdev.PageElementCount = 0;
  if (UpdatesStoredLabel(pdev)) pdev.TextObjectCount = pdev.BarcodeObjectCount = 0;
  pdev.ElementQueue.clear();
  pdev.PageNumInBatch = 0;
  pdev.OverlayStored = false;
}

void SetOriginalPageParams(DriverPdev& pdev) {
  pdev.SetParams({{"OriginalPageHeight"_param, pdev.Org.PrintableHeight},
                  {"OriginalPageWidth"_param, pdev.Org.PrintableWidth},
                  {"OrgPaperOut"_param, pdev.Org.PaperOut}});
}

}  // namespace thermdrv
