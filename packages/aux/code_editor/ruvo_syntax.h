// Splits the printers' resident BASIC into the pieces that are shown differently.
#pragma once

#include <string_view>

namespace orv {

enum class TRuvoStyle { Plain, Keyword, Number, String, LineComment, BlockComment, Symbol };

// A complete printer program contains other commands besides its BASIC code. It has no block
// comments, because the texts of these commands can contain braces.
enum class TRuvoDialect { Basic, PrinterProgram };

struct TRuvoToken {
  TRuvoStyle Style;
  size_t Length;
};

// Returns the first token of `text`, which is UTF-8 and must not be empty. `inBlockComment` is true
// if the text begins within a block comment.
TRuvoToken NextRuvoToken(std::string_view text, TRuvoDialect dialect, bool inBlockComment);

}  // namespace orv
