// Sorts the characters of a line in the order in which they are displayed. This is necessary for
// scripts that are written from right to left.
#pragma once

#include "model/objects/layout/formatted_text.h"

namespace orv {

// Returns the characters of a line in their order from left to right. Numbers and foreign words
// keep their own direction, brackets are mirrored, and Arabic letters are replaced by their joined
// forms. `line` is the text from which `chars` were created.
std::vector<TTextChar> InVisualOrder(std::vector<TTextChar> chars, QStringView line,
                                     TFormattedText& text);

}  // namespace orv
