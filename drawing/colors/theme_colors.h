// System colours for controls. In a label they have fixed values (color.h), but rulers, lists and
// scroll bars have to look like the rest of the program, in a dark style too.
#pragma once

#include "drawing/colors/color.h"

namespace orv {

// A system colour as the application's palette has it now. Any other colour is returned unchanged.
ORVDRAWENGR_EXPORT TColor ThemedColor(TColor color);

// The colour of lines and text that are drawn on `background`. On a fixed background it stays fixed
// too, or a dark style would put white text on a light colour that the user chose.
ORVDRAWENGR_EXPORT TColor ThemedInk(TColor ink, TColor background);

}  // namespace orv
