#include "driver/render/page/page_frame.h"

#include <algorithm>

#include "base/one_of.h"
#include "driver/render/barcodes/font_text.h"
#include "driver/render/context/job_kinds.h"
#include "driver/render/context/job_output.h"
#include "driver/render/elements/custom_commands.h"
#include "driver/render/elements/graphic_numbers.h"
#include "driver/render/elements/model_escapes.h"
#include "driver/render/elements/placement.h"
#include "driver/render/graphics/page_raster.h"
#include "driver/render/job/batch_cut.h"
#include "driver/render/job/job.h"
#include "driver/render/job/monitor_markers.h"
#include "driver/render/page/page_elements.h"
#include "driver/render/page/variable_output.h"
#include "driver/render/rfid/rfid_commands.h"

namespace thermdrv {
namespace {

// The values of RFIDWritePos and RFIDReadPos.
enum RfidPlace : int32_t { kAtPageEnd = 0, kInPageHeader = 1 };

void SendRfidCommands(DriverPdev& pdev, RfidPlace place) {
  if (pdev.Param("RFIDWritePos"_param) == place) SendRfidWrite(pdev);
  if (pdev.Param("RFIDReadPos"_param) == place) SendRfidRead(pdev);
}

// Sends a blank graphic. Without it, these printers would print the previous label's picture again.
void SendBlankGraphic(DriverPdev& pdev) {
  constexpr int32_t kLongestLine = 64;
  if (pdev.PrinterType() != 1010 || pdev.GraphicCount != 0) return;
  SendPlainEscape(pdev, "DlGrStart"_slot);
  const size_t lineLength = std::clamp(pdev.Param("ConstPar1"_param), 0, kLongestLine);
  WriteEscapeBytes(pdev, std::string(pdev.Param("PageWidth"_param) * lineLength, '\0'));
  pdev.GraphicCount = 1;
}

// Returns whether this pass sends the user's commands for the start of the page. With several
// passes, only one sends them, and only one sends those for the end.
bool PassOpensThePage(DriverPdev& pdev) {
  return pdev.CurrentPass == 1 || PassCount(pdev) < 2 ||
         (pdev.PrinterType() == 955 && !IsOverlayPage(pdev));
}
bool PassClosesThePage(DriverPdev& pdev) {
  return pdev.CurrentPass == 2 || PassCount(pdev) < 2;
}

bool NumbersGraphicsApart(const DriverPdev& pdev) {
  return pdev.Family() == 246;
}

void SendEndPage(DriverPdev& pdev) {
  ResetObjectParams(pdev);
  SetOriginalPageParams(pdev);
  pdev.SetParams({{"LastFieldOffset"_param, pdev.LastFieldExtent},
                  {"ID"_param, pdev.GraphicCount},
                  {"CharNum"_param,
                   ElementNumber(pdev) - (NumbersGraphicsApart(pdev) ? pdev.GraphicCount : 0)}});
  // Text in a command font changes these parameters, so they are restored afterwards.
  const auto params = pdev.ObjectParams;
  FlushBarcodeTexts(pdev, kBeforeEndPage);
  pdev.ObjectParams = params;
  SendPageEnd(pdev);
}

void CountPage(DriverPdev& pdev) {
  const int32_t labels = pdev.Param("Quantity"_param);
  pdev.PageNum += labels;
  pdev.PageNumInBatch += labels;
  pdev.BatchNum += labels;
  ++pdev.UniquePageNum;
  // The next element will clear the printer's page. For a label program, the page remains for the
  // whole job.
  if (!IsPrivateMode(pdev)) pdev.PageStarted = false;
  SendMonitorMarker(pdev, MonitorMarker::PageEnd);
}

void SendPagePass(DriverPdev& pdev) {
  constexpr int32_t kCellsAnnouncedAsElements = 8;
  if (!pdev.StoredCells.empty() && pdev.Param("NativeGrSupport"_param) != kCellsAnnouncedAsElements)
    EmitPageRaster(pdev);
  const int32_t graphics = pdev.GraphicCount;
  if (DefersPageHeader(pdev)) SendPageHeader(pdev);
  if (pdev.CurrentPass == 0) FlushBarcodeTexts(pdev, kWithElements);
  if (!RasterEndsThePage(pdev)) SendPageElements(pdev);
  SendRfidCommands(pdev, kAtPageEnd);

  if (PassClosesThePage(pdev)) SendCustomCommand(pdev, CustomCommand::BeforeEndPage);
  SendEndPage(pdev);
  SendPageChecksum(pdev);
  if (SendsBothPassesFirst(pdev)) pdev.CurrentPass = 0;
  FlushBarcodeTexts(pdev, kAfterEndPage);
  if (!IsPrivateMode(pdev)) DeleteDownloadedGraphics(pdev, graphics);
  if (PassClosesThePage(pdev)) SendCustomCommand(pdev, CustomCommand::AfterEndPage);

  pdev.StoredCells.clear();
  CountPage(pdev);
}

bool SideRecallsOverlay(DriverPdev& pdev) {
  if (pdev.Param("OverlayTop"_param)) return pdev.CurrentPass == 0;
  if (pdev.Param("OverlayBottom"_param)) return pdev.CurrentPass == 1;
  return pdev.Param("Overlay"_param);
}

}  // namespace

void StartPageOutput(DriverPdev& pdev) {
  const Rect page = pdev.BandRect = PageRect(pdev);
  BeginJobOutput(pdev);
  const int32_t length = GetPageRotation(pdev) % 2 == 0 ? page.Bottom : page.Right;
  pdev.LastFieldExtent = pdev.Param("TopDown"_param) ? 0 : length;
  pdev.StoredCells.clear();
  pdev.LastTextKey = {};
  if (IsPrivateMode(pdev) && PassCount(pdev) > 1) pdev.PageElementCount = 0;
  SendMonitorMarker(pdev, MonitorMarker::PageStart);
  if (!DefersPageHeader(pdev)) SendPageHeader(pdev);
}

void SendPageHeader(DriverPdev& pdev) {
  SendBlankGraphic(pdev);
  SendMonitorMarker(pdev, MonitorMarker::CheckBeforePage);
  const bool variablesComeFirst = base::IsOneOf(pdev.Family(), 211, 216, 230, 522);
  if (variablesComeFirst) SendRecallVariables(pdev);

  ResetObjectParams(pdev);
  pdev.SetParam("Codepage"_param,
                pdev.Param("CPSupport"_param) ? pdev.Param("CPDefault"_param) : -1);
  const bool opensThePage = PassOpensThePage(pdev);
  if (opensThePage) {
    SendCustomCommand(pdev, CustomCommand::BeforeStartPage);
    pdev.TagReads = {};
  }
  LoadRfidJobParams(pdev);
  SetOriginalPageParams(pdev);
  SendModelEscape(pdev, "StartCrcPage"_slot);
  pdev.PageChecksum = 0;
  SendModelEscape(pdev, "StartPage"_slot);
  if (opensThePage) SendCustomCommand(pdev, CustomCommand::AfterStartPage);
  if (!variablesComeFirst) SendRecallVariables(pdev);
  SendRfidCommands(pdev, kInPageHeader);
}

void SendPagePasses(DriverPdev& pdev) {
  const auto resetCounters = [&] { pdev.OverlayElementCount = pdev.PageElementCount = 0; };
  pdev.ElementCount = ElementNumber(pdev);
  const int32_t passes = PassCount(pdev);
  if (!IsPrivateMode(pdev) && passes < 2 && pdev.PrinterType() != 850) resetCounters();
  for (int32_t pass = 0; pass < passes; ++pass) {
    pdev.CurrentPass = pass;
    SendPagePass(pdev);
  }
  if (NumbersGraphicsApart(pdev)) resetCounters();
}

void FinishPageSide(DriverPdev& pdev) {
  if (pdev.CurrentPass == 0) FlushBarcodeTexts(pdev, kWithElements);
  SendQueuedElements(pdev, kAnyElement & ~kInverseElement);
  if (SideRecallsOverlay(pdev) && pdev.OverlayElementCount != 0)
    SendPlainEscape(pdev, "OverlayRecall"_slot);
  SendQueuedElements(pdev, kInverseElement);
  SendEndPage(pdev);
  SendModelEscape(pdev, "EndCrcPage"_slot);
  FlushBarcodeTexts(pdev, kAfterEndPage);
  CountPage(pdev);
}

}  // namespace thermdrv
