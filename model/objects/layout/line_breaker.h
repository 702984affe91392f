// Divides a text into its visible lines: at line feeds, and between or within words if a line would
// be too wide.
#pragma once

#include <optional>

#include "model/objects/hyphenation/hyphenator.h"
#include "model/objects/layout/formatted_text.h"

namespace orv {

// The settings for wrapping a text. Lengths are in font units.
struct TWrapping {
  double MaxWidth = 0;
  double Tracking = 0;
  TFontStyles Style;  // of the text as a whole
  bool DoNotHyphenate = false;
  // While this is null, lines that may be hyphenated are not divided.
  const THyphenDictionary* Dictionary = nullptr;
};

// The range of a single line in the source text.
struct TLineSpan {
  qsizetype Begin = 0;
  qsizetype End = 0;
  bool EndsWithHyphen = false;  // the hyphen is not in the source
};
using TLineSpans = QVarLengthArray<TLineSpan, 8>;

// Returns at least one line. The end of a line that is too long is moved to the beginning of the
// next one, so the line feed between them becomes a space in `text`.
ZELOBJECTSDB_EXPORT TLineSpans BreakLines(TFormattedText& text,
                                          const std::optional<TWrapping>& wrapping);

}  // namespace orv
