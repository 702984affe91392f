// Sends the queued elements of a page.
#pragma once

#include <cstdint>

namespace thermdrv {

struct DriverPdev;

// Whether elements of the overlay leave the queue once they are written.
enum class OverlayElements { Keep, Release };

// Writes the queued commands of the current pass whose ElementCategory shares a bit with
// `selector`. With kOverlayElement in the selector, only the overlay's commands are written, else
// only the others.
void SendQueuedElements(DriverPdev& pdev, int32_t selector,
                        OverlayElements overlay = OverlayElements::Keep);

// Sends all queued elements of the current pass in the order that the printer needs.
void SendPageElements(DriverPdev& pdev);

// True when the printer must get a page's elements before its pictures.
bool ElementsBeforeRaster(DriverPdev& pdev);
// True for the one graphic format whose pages end with the pictures, so elements come before them
// and not at the page's end.
bool RasterEndsThePage(DriverPdev& pdev);
// True for printers that must get the elements of both passes before the pictures.
bool SendsBothPassesFirst(const DriverPdev& pdev);

// True when the job stores a form, which cannot refer to an overlay on these printers.
bool LabelJobSkipsOverlay(const DriverPdev& pdev);

// True for printers that lose a stored overlay after each label.
bool LosesOverlay(DriverPdev& pdev);

// The point in a page at which texts in barcode fonts and command fonts are sent.
enum TextRunKey : int32_t { kWithElements = 0, kBeforeEndPage = 1, kAfterEndPage = 2 };

}  // namespace thermdrv
