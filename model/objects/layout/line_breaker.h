// Cuts a text into the lines that show: at its line feeds, and between or within words where a line
// would be wider than allowed.
#pragma once

#include <optional>

#include "model/objects/hyphenation/hyphenator.h"
#include "model/objects/layout/formatted_text.h"

namespace orv {

// How a text is wrapped. Lengths are in the font's units.
struct TWrapping {
  double MaxWidth = 0;
  double Tracking = 0;
  TFontStyles Style;  // of the text as a whole
  bool DoNotHyphenate = false;
  // While this is null, lines that may be hyphenated are not cut at all.
  const THyphenDictionary* Dictionary = nullptr;
};

// The part of the source that stands on one line.
struct TLineSpan {
  qsizetype Begin = 0;
  qsizetype End = 0;
  bool EndsWithHyphen = false;  // the hyphen is not in the source
};
using TLineSpans = QVarLengthArray<TLineSpan, 8>;

// Returns at least one line. What is cut off a line goes in front of the next one, so the line feed
// between these two becomes a space in `text`.
ZELOBJECTSDB_EXPORT TLineSpans BreakLines(TFormattedText& text,
                                          const std::optional<TWrapping>& wrapping);

}  // namespace orv
