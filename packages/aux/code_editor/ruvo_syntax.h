// Splits the printers' resident BASIC into the pieces that are shown differently.
#pragma once

#include <string_view>

namespace orv {

enum class TRuvoStyle { Plain, Keyword, Number, String, LineComment, BlockComment, Symbol };

// A whole printer program holds commands beside its BASIC. Their texts may contain braces, so it
// has no block comments.
enum class TRuvoDialect { Basic, PrinterProgram };

struct TRuvoToken {
  TRuvoStyle Style;
  size_t Length;
};

// The first piece of `text`, which is UTF-8 and must not be empty. `inBlockComment` tells that the
// text begins inside a block comment.
TRuvoToken NextRuvoToken(std::string_view text, TRuvoDialect dialect, bool inBlockComment);

}  // namespace orv
