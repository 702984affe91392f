// Converts positions on the application's page to the printer's coordinates.
#pragma once

#include <cstdint>

#include "driver/render/state/rect.h"

namespace thermdrv {

struct DriverPdev;

// The whole page in the application's coordinates.
Rect PageRect(DriverPdev& pdev);

// The quarter turn, 1 or 0, that the printer needs on top of the page's rotation.
int32_t ExtraQuarterTurn(DriverPdev& pdev);

// Returns whether an element may begin left of the page or above it.
bool AllowsNegativePositions(const DriverPdev& pdev);

// What to do with the part of an element that is left of the page or above it.
enum class Overhang { Cut, Keep };

// Converts a rectangle from the page to the printer's coordinates; the result is normalised.
Rect MapRectToDevice(DriverPdev& pdev, const Rect& onPage, Overhang overhang = Overhang::Cut);

// The reference point of an object that fills `rect` and is rotated by `rotation` quarter turns,
// moved by `offset`, which rotates with the object.
Point GetAnchorPoint(const Rect& rect, Point offset, int32_t rotation, bool topDown);

struct AlignedRect {
  Rect Area;
  Point Offset;  // of the original rectangle inside Area
};

// Widens a rectangle of the printer to whole cells of a grid, at least one in each direction, and
// moves its corner to a position that the printer can address.
AlignedRect AlignGraphicRect(DriverPdev& pdev, const Rect& rect, int32_t gridX, int32_t gridY);

}  // namespace thermdrv
