// The formatting of a part of a text: its letter case, style and colour.
#pragma once

#include "drawing/colors/color.h"
#include "drawing/fonts/font_style.h"

namespace orv {

enum class TzelTextCase { TzeltcNone, TzeltcToUpper, TzeltcToLower };

// The formatting of a word. The defaults change nothing.
struct TzelTextFormatting {
  TFontStyles Style;
  TColor Color = clNone;
  TzelTextCase TextCase = TzelTextCase::TzeltcNone;

  bool operator==(const TzelTextFormatting&) const = default;
};

}  // namespace orv
