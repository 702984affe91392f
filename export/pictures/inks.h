// Which inks an object puts on the label.
#pragma once

#include <optional>

#include "drawing/shapes/shape_base.h"

namespace orv {

bool IsWhite(TColor color);
// Whether the shape is filled with a colour other than white, which prints nothing.
bool IsFilled(const TZWDeShapeBase& shape);
// Whether the shape has dashes, hatches or greys. The printer cannot draw them: its own shapes have
// solid outlines and fillings in the ribbon's colour.
bool HasPattern(const TZWDeShapeBase& shape);

// Whether a colour printer prints the outline and the filling with different heads.
bool HasTwoInks(const TZWDeShapeBase& shape);

// The colour of a shape's outline, or of its filling when it has none. It chooses the print head.
TColor InkColor(const TZWDeShapeBase& shape);

// The one colour in which the object paints solid dots; black on a printer with a single ink.
// Nothing for an object that also paints white, and for pictures and the like, whose colours are
// not known before they are painted.
std::optional<TColor> OnlyInk(const TZWDeShapeBase& shape, bool isColorPrinter);

}  // namespace orv
