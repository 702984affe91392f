// Sends the queued elements of a page.
#pragma once

#include <cstdint>

namespace thermdrv {

struct DriverPdev;

// Whether elements of the overlay are removed from the queue after they were sent.
enum class OverlayElements { Keep, Release };

// Writes the queued commands of the current pass whose ElementCategory shares a bit with
// `selector`. With kOverlayElement in the selector, only the overlay's commands are written, else
// only the others.
void SendQueuedElements(DriverPdev& pdev, int32_t selector,
                        OverlayElements overlay = OverlayElements::Keep);

// Sends all queued elements of the current pass in the order that the printer needs.
void SendPageElements(DriverPdev& pdev);

// Returns whether the elements of a page must be sent before its pictures.
bool ElementsBeforeRaster(DriverPdev& pdev);
// Returns whether the printer uses the only graphic format in which the pictures end the page, so
// that the elements must be sent before them.
bool RasterEndsThePage(DriverPdev& pdev);
// Returns whether the elements of both passes must be sent before the pictures.
bool SendsBothPassesFirst(const DriverPdev& pdev);

// Returns whether the job stores a form and the printer does not support overlays in forms.
bool LabelJobSkipsOverlay(const DriverPdev& pdev);

// Returns whether the printer deletes a stored overlay after each label.
bool LosesOverlay(DriverPdev& pdev);

// The point in a page at which texts in barcode fonts and command fonts are sent.
enum TextRunKey : int32_t { kWithElements = 0, kBeforeEndPage = 1, kAfterEndPage = 2 };

}  // namespace thermdrv
