// The visible characters of a text with their glyphs and formatting. The text's markup was already
// processed.
#pragma once

#include <QVarLengthArray>
#include <array>

#include "model/document/text/text_helper.h"
#include "model/objects/markup/lexer.h"
#include "model/objects/primitives/glyph_cache.h"

namespace orv {

struct TTextChar {
  char32_t Code = 0;     // in the letter case that the markup requires
  qsizetype Offset = 0;  // in the source
  TFontStyles Style;
  TColor Color = clNone;  // colour from the markup
  const TGlyph* Glyph = nullptr;
};

class ZELOBJECTSDB_EXPORT TFormattedText {
 public:
  // `lexer` contains the parsed text, whose lines end with a line feed. `fontName` must exist as
  // long as this object.
  TFormattedText(const TzelLexer& lexer, const QString& fontName, TFontStyles style);

  // The text with its tags.
  const QString& Source() const { return FSource; }
  // The visible characters of a part of the source.
  std::span<const TTextChar> Chars(qsizetype begin, qsizetype end) const;
  // The characters that the font lacks, each once.
  QString MissingCharacters() const;
  // Makes a character that is not in the source, such as a hyphen.
  TTextChar MakeChar(char32_t code, TFontStyles style, TColor color = clNone) {
    return {.Code = code, .Style = style, .Color = color, .Glyph = FaceOf(style).Find(code)};
  }

  bool HasCharacter(char32_t code, TFontStyles style) { return FaceOf(style).HasCharacter(code); }

  // The offset of the next line feed, or the end of the source.
  qsizetype EndOfLine(qsizetype from) const;
  // Replaces the line feed at this offset by a space.
  void JoinLines(qsizetype at) { FSource[at] = u' '; }

 private:
  TGlyphCache& FaceOf(TFontStyles style);
  void Append(qsizetype begin, qsizetype end, const TzelTextFormatting& formatting);

  QString FSource;
  const QString& FFontName;
  QVarLengthArray<TTextChar, 64> FChars;
  std::array<TGlyphCache*, 4> FFaces{};  // indexed by the bits for bold and italic
};

}  // namespace orv
