// Determines the inks with which an object is printed.
#pragma once

#include <optional>

#include "drawing/shapes/shape_base.h"

namespace orv {

bool IsWhite(TColor color);
// Returns whether the shape is filled. White does not count, because it prints nothing.
bool IsFilled(const TZWDeShapeBase& shape);
// Returns whether the shape has dashes, hatches or greys. The printer cannot draw these, because
// its own shapes have solid outlines and fills in the ribbon's colour.
bool HasPattern(const TZWDeShapeBase& shape);

// Returns whether a colour printer prints the outline and the fill with different heads.
bool HasTwoInks(const TZWDeShapeBase& shape);

// Returns the colour of a shape's outline, or of its fill if it has no outline. It determines the
// print head.
TColor InkColor(const TZWDeShapeBase& shape);

// Returns the colour of a text's letters, or of their edge if they are white inside. It determines
// the text's print head.
TColor LetterColor(const TZWDeShapeBase& text);

// Returns the only colour with which the object prints solid dots. This is black for a printer with
// a single ink. Returns nothing for an object that also paints white, and for pictures and similar
// objects, whose colours are only known after painting.
std::optional<TColor> OnlyInk(const TZWDeShapeBase& shape, bool isColorPrinter);

}  // namespace orv
