// Sends the queued elements of a page.
#pragma once

#include <cstdint>

namespace thermdrv {

struct DriverPdev;

// Whether elements of the overlay leave the queue once they are written.
enum class OverlayElements { Keep, Release };

// Writes the commands of the current pass whose ElementCategory meets the selector; its overlay bit
// selects either the overlay or the rest.
void SendQueuedElements(DriverPdev& pdev, int32_t selector,
                        OverlayElements overlay = OverlayElements::Keep);

// All of them for the current pass, in the order that the printer needs.
void SendPageElements(DriverPdev& pdev);

// The printer takes a page's elements before its pictures.
bool ElementsBeforeRaster(DriverPdev& pdev);
// The same for the one graphic format whose pages do not send them again at their end.
bool RasterEndsThePage(DriverPdev& pdev);
// Printers that take the elements of both their passes before the pictures.
bool SendsBothPassesFirst(const DriverPdev& pdev);

// A form that is being stored cannot refer to an overlay.
bool LabelJobSkipsOverlay(const DriverPdev& pdev);

// The printer forgets an overlay after each label.
bool LosesOverlay(DriverPdev& pdev);

// When the texts of barcode fonts and command fonts are sent.
enum TextRunKey : int32_t { kWithElements = 0, kBeforeEndPage = 1, kAfterEndPage = 2 };

}  // namespace thermdrv
