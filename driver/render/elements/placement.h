// From the page as the application sees it to the coordinates of the printer.
#pragma once

#include <cstdint>

#include "driver/render/state/rect.h"

namespace thermdrv {

struct DriverPdev;

// The whole page in its own coordinates.
Rect PageRect(DriverPdev& pdev);

// The quarter turn, 1 or 0, that the printer needs on top of the page's rotation.
int32_t ExtraQuarterTurn(DriverPdev& pdev);

// Whether an element may begin left of the page or above it.
bool AllowsNegativePositions(const DriverPdev& pdev);

// What becomes of a part left of the printer's page or above it.
enum class Overhang { Cut, Keep };

// The result is normalised.
Rect MapRectToDevice(DriverPdev& pdev, const Rect& onPage, Overhang overhang = Overhang::Cut);

// The reference point of an object that fills the rectangle and is turned by quarters, moved by an
// offset in the object's own directions.
Point GetAnchorPoint(const Rect& rect, Point offset, int32_t rotation, bool topDown);

struct AlignedRect {
  Rect Area;
  Point Offset;  // of the original inside it
};

// Widens a rectangle of the printer to whole cells of a grid, each at least 1, and moves its corner
// to a position that the printer can address.
AlignedRect AlignGraphicRect(DriverPdev& pdev, const Rect& rect, int32_t gridX, int32_t gridY);

}  // namespace thermdrv
