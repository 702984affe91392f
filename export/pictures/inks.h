// Which inks an object puts on the label.
#pragma once

#include <optional>

#include "drawing/shapes/shape_base.h"

namespace orv {

bool IsWhite(TColor color);
// White fills nothing.
bool IsFilled(const TZWDeShapeBase& shape);
// Dashes, hatches and greys. The printer's own figures have solid outlines, and are filled whole
// with the ribbon's colour.
bool HasPattern(const TZWDeShapeBase& shape);

// Whether a colour printer prints the outline and the filling with different heads.
bool HasTwoInks(const TZWDeShapeBase& shape);

// The colour of a shape's outline, or of its filling when it has none. It chooses the print head.
TColor InkColor(const TZWDeShapeBase& shape);

// The colour of all that the object paints, where that is solid dots of one ink: black on a printer
// that has no other. Nothing for an object that also paints white, and for pictures and the like,
// whose colours are not known before they are painted.
std::optional<TColor> OnlyInk(const TZWDeShapeBase& shape, bool isColorPrinter);

}  // namespace orv
