// Splits the printers' resident BASIC into the pieces that are shown differently.
#pragma once

#include <string_view>

namespace orv {

enum class TRuvoStyle { Plain, Keyword, Number, String, LineComment, BlockComment, Symbol };

struct TRuvoToken {
  TRuvoStyle Style;
  size_t Length;
};

// The first piece of a text in UTF-8 that is not empty. `inBlockComment` tells that the text begins
// inside one.
TRuvoToken NextRuvoToken(std::string_view text, bool inBlockComment = false);

}  // namespace orv
