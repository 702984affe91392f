// Right-to-left scripts: a line's characters in the order in which they stand.
#pragma once

#include "model/objects/layout/formatted_text.h"

namespace orv {

// From left to right. Numbers and foreign words keep their own direction, brackets are mirrored,
// and Arabic letters take the forms that join them. `line` is their source.
std::vector<TTextChar> InVisualOrder(std::vector<TTextChar> chars, QStringView line,
                                     TFormattedText& text);

}  // namespace orv
