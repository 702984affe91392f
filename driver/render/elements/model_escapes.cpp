#include "driver/render/elements/model_escapes.h"

#include "base/scope_guard.h"
#include "driver/modeldb/loading/load_model.h"
#include "driver/render/context/job_kinds.h"
#include "driver/render/context/job_output.h"
#include "driver/render/templates/expand.h"

namespace thermdrv {
namespace {

bool QueueElementBytes(DriverPdev& pdev, int slot, int32_t flags, std::string_view text) {
  std::string bytes;
  if (!ExpandTemplate(pdev, slot, text, bytes)) return false;
  if (!bytes.empty()) pdev.ElementQueue.push_back({flags, pdev.CurrentPass, std::move(bytes)});
  return true;
}

bool QueueForEachPass(DriverPdev& pdev, int slot, int32_t flags, std::string_view text) {
  const base::ScopeGuard restore([&, pass = pdev.CurrentPass] { pdev.CurrentPass = pass; });
  bool queued = false;
  for (pdev.CurrentPass = 0; pdev.CurrentPass < PassCount(pdev); ++pdev.CurrentPass)
    queued = QueueElementBytes(pdev, slot, flags, text);
  return queued;
}

// Returns whether the slot is for RFID blocks in a header that is sent in every pass anyway.
bool IsMadeInEachPass(DriverPdev& pdev, int slot) {
  return (slot == "RFIDBlock"_slot || slot == "RFIDBlock2"_slot) &&
         pdev.Param("RFIDWritePos"_param) == 1 && DefersPageHeader(pdev);
}

void NumberElement(DriverPdev& pdev) {
  if (UpdatesStoredLabel(pdev)) return;
  const bool numbersGraphicsApart = pdev.Family() == 246 || pdev.Family() == 515;
  pdev.SetParam("CharNum"_param,
                ElementNumber(pdev) - (numbersGraphicsApart ? pdev.GraphicCount : 0));
}

}  // namespace

bool SendModelEscape(DriverPdev& pdev, int slot) {
  std::string bytes;
  if (!ExpandSlot(pdev, slot, bytes)) return false;
  // The commands around a job or page may contain messages to the language monitor.
  if (slot >= "StartDoc"_slot && slot <= "EndPage"_slot)
    SpoolWrite(pdev, bytes, Markers::Keep);
  else
    WriteEscapeBytes(pdev, bytes);
  return true;
}

bool SendPlainEscape(DriverPdev& pdev, int slot) {
  ResetObjectParams(pdev);
  return SendModelEscape(pdev, slot);
}

bool EmitElementEscape(DriverPdev& pdev, int slot, int32_t flags, std::string_view ownTemplate) {
  const std::string_view text =
      ownTemplate.empty() ? GetEscapeTemplate(pdev.Model.get(), slot) : ownTemplate;
  NumberElement(pdev);
  const bool queued = ComposesEachPassAnew(pdev) || IsMadeInEachPass(pdev, slot)
                          ? QueueElementBytes(pdev, slot, flags, text)
                          : QueueForEachPass(pdev, slot, flags, text);
  // Texts and barcodes have two commands, and are counted with the second one.
  if (queued && slot != "Text"_slot && slot != "Barcode"_slot)
    ++(flags & kOverlayElement ? pdev.OverlayElementCount : pdev.PageElementCount);
  return queued;
}

void EmitRecallElement(DriverPdev& pdev, RecalledObject object) {
  pdev.SetParams({{"Flag"_param, object}, {"CharNum"_param, pdev.RecallElementCount++}});
  SendModelEscape(pdev, "RecallElement"_slot);
}

}  // namespace thermdrv
