#include "driver/render/page/page_elements.h"

#include "driver/render/barcodes/font_text.h"
#include "driver/render/context/job_kinds.h"
#include "driver/render/context/job_output.h"
#include "driver/render/elements/model_escapes.h"
#include "driver/render/graphics/stored_cells.h"
#include "driver/render/page/text_mode_layout.h"

namespace thermdrv {
namespace {

constexpr int32_t kAllButInverse = kAnyElement & ~kInverseElement;

void SendTextModePage(DriverPdev& pdev) {
  const bool rasterBetweenLines = pdev.PrinterType() == 410;
  // The model's templates use these commands, too, so they are stored in the model.
  CustomCard& commands = pdev.Model->Card;
  if (commands.DefFontHeight == 0) commands = UsualTextCommands(rasterBetweenLines);
  LayOutTextPage(
      pdev.ElementQueue,
      {.Commands = commands,
       .RasterBetweenLines = rasterBetweenLines,
       .MixesStylesInALine = pdev.Param("CustomFonts"_param) != 0,
       .PageHeight = pdev.Param("PageHeight"_param)},
      {.Write = [&](std::string_view bytes) { WriteEscapeBytes(pdev, bytes); },
       .SendRows = [&](int32_t first, int32_t count) { SendStoredRows(pdev, first, count); }});
  std::erase_if(pdev.ElementQueue, [](const CommandRecord& record) { return !record.IsOverlay(); });
}

// Returns what happens to the overlay's elements after they are sent. Printers that store neither
// the overlay nor the label's image need them again for every label.
OverlayElements FateOfOverlay(DriverPdev& pdev) {
  const bool keepsImage = pdev.PrinterType() == 850 && pdev.Param("DualBuffer"_param) != 2;
  return !IsOverlayPage(pdev) || keepsImage || LosesOverlay(pdev) ? OverlayElements::Release
                                                                  : OverlayElements::Keep;
}

}  // namespace

void SendQueuedElements(DriverPdev& pdev, int32_t selector, OverlayElements overlay) {
  constexpr int32_t kTextModeDownload = 7;
  const bool ofOverlay = selector & kOverlayElement;
  if (pdev.Param("Download"_param) == kTextModeDownload) {
    if (ofOverlay) SendTextModePage(pdev);
    return;
  }
  const auto selected = [&](const CommandRecord& record) {
    return record.IsOverlay() == ofOverlay && (record.Flags & selector & kAnyElement) &&
           record.Pass == pdev.CurrentPass;
  };
  for (const CommandRecord& record : pdev.ElementQueue)
    if (selected(record)) WriteEscapeBytes(pdev, record.Bytes);

  // In other jobs, the queue is emptied at the next page.
  const bool consumes =
      IsPrivateMode(pdev) || pdev.CurrentPass >= PassCount(pdev) || SendsBothPassesFirst(pdev);
  if (consumes && (!ofOverlay || overlay == OverlayElements::Release))
    std::erase_if(pdev.ElementQueue, selected);
}

void SendPageElements(DriverPdev& pdev) {
  const bool onePass = PassCount(pdev) < 2;
  if (ElementsBeforeRaster(pdev) && (onePass || pdev.CurrentPass == 0))
    FlushBarcodeTexts(pdev, kWithElements);
  if (onePass && IsPrivateMode(pdev)) {
    SendQueuedElements(pdev, kAllButInverse);
  } else if (onePass) {
    SendQueuedElements(pdev, kGraphicElement);
    SendQueuedElements(pdev, kAllButInverse & ~kGraphicElement);
  }

  if (pdev.Param("UseOverlay"_param) && pdev.Param("Overlay"_param) &&
      !LabelJobSkipsOverlay(pdev)) {
    if (pdev.OverlayElementCount != 0) SendPlainEscape(pdev, "OverlayRecall"_slot);
  } else {
    SendQueuedElements(pdev, kOverlayElement | kAnyElement, FateOfOverlay(pdev));
    if (!onePass) SendQueuedElements(pdev, kAnyElement);
  }
  // Inverse areas come last, because they invert everything that was printed below them.
  SendQueuedElements(pdev, kInverseElement);
}

bool ElementsBeforeRaster(DriverPdev& pdev) {
  return RasterEndsThePage(pdev) || SendsBothPassesFirst(pdev);
}

bool RasterEndsThePage(DriverPdev& pdev) {
  return pdev.Param("NativeGrSupport"_param) == 4 && pdev.Param("NativeGr"_param);
}

bool SendsBothPassesFirst(const DriverPdev& pdev) {
  return pdev.Family() == 241;
}

bool LabelJobSkipsOverlay(const DriverPdev& pdev) {
  return (pdev.Family() == 223 || pdev.Family() == 217) && IsLabelProgramMode1Or4(pdev);
}

bool LosesOverlay(DriverPdev& pdev) {
  return pdev.PrinterType() == 990 && pdev.Param("ConstPar2"_param);
}

}  // namespace thermdrv
