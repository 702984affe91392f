// Right-to-left scripts: a line's characters in the order in which they stand.
#pragma once

#include "model/objects/layout/formatted_text.h"

namespace orv {

// Puts a line's characters in their order from left to right. Numbers and foreign words keep their
// own direction, brackets are mirrored, and Arabic letters take the forms that join them. `line` is
// the text from which `chars` were made.
std::vector<TTextChar> InVisualOrder(std::vector<TTextChar> chars, QStringView line,
                                     TFormattedText& text);

}  // namespace orv
