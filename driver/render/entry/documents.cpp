#include "driver/render/entry/documents.h"

#include <algorithm>
#include <cstring>

#include "base/text.h"
#include "driver/render/context/job_kinds.h"
#include "driver/render/device/find_pdev.h"
#include "driver/render/fonts/field_capture.h"
#include "driver/render/job/job.h"
#include "driver/render/page/drawn_page.h"

namespace thermdrv {
namespace {

using platform::SURFOBJ;

// Returns the document's name without control characters. Templates write the name into commands,
// which a control character would end.
std::string PrintableName(const char16_t* name) {
  constexpr size_t kLongestName = 31;
  std::string text = base::EncodeBytes(name ? name : u"").substr(0, kLongestName);
  std::ranges::replace_if(
      text, [](uint8_t byte) { return byte < ' ' || byte == 0x7F; }, ' ');
  return text;
}

// Clears the document's state, so that nothing of an aborted document gets into the next one.
void ForgetDocument(DriverPdev& pdev) {
  pdev.Writer.EndDocument();
  pdev.ContinuedAcrossReset = pdev.RawDataSent = false;
  pdev.PageState = PageStage::Idle;
  pdev.ElementQueue.clear();
  pdev.BarcodeTextRuns.clear();
  pdev.FieldData = {};
}

}  // namespace

bool DrvStartDoc(SURFOBJ* surface, const char16_t* documentName, uint32_t) {
  DriverPdev* const pdev = PdevOf(surface);
  if (!pdev) return false;
  if (pdev->ContinuedAcrossReset) return true;
  pdev->Writer.StartDocument();
  pdev->PageNum = pdev->PageNumInBatch = pdev->BatchNum = pdev->UniquePageNum = 0;
  pdev->JobStarted = pdev->PageStarted = pdev->RawDataSent = false;
  pdev->DocNameAnsi = PrintableName(documentName);
  return true;
}

bool DrvStartPage(SURFOBJ* surface) {
  constexpr int kWhiteInEachFormat = 0xFF;
  DriverPdev* const pdev = PdevOf(surface);
  if (!pdev || pdev->Writer.Failed()) return false;
  pdev->ContinuedAcrossReset = false;
  std::memset(surface->pvBits, kWhiteInEachFormat, surface->cjBits);
  return true;
}

bool DrvSendPage(SURFOBJ* surface) {
  DriverPdev* const pdev = PdevOf(surface);
  if (!pdev) return false;
  // A label program ends its pages itself, and raw data is already a complete job.
  if (!IsPrivateMode(*pdev) && !pdev->RawDataSent) {
    EndFieldDataCapture(*pdev);
    SendDrawnPage(*pdev, *surface);
  }
  return !pdev->Writer.Failed();
}

bool DrvEndDoc(SURFOBJ* surface, uint32_t) {
  DriverPdev* const pdev = PdevOf(surface);
  if (!pdev) return false;
  if (!pdev->RawDataSent) EndJobOutput(*pdev);
  const bool written = !pdev->Writer.Failed();
  ForgetDocument(*pdev);
  return written;
}

}  // namespace thermdrv
