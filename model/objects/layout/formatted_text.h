// A text with its markup resolved: the characters that show, each with its glyph and its looks.
#pragma once

#include <QVarLengthArray>
#include <array>

#include "model/objects/markup/lexer.h"
#include "model/objects/primitives/glyph_cache.h"

namespace orv {

// The soft hyphen, which shows only where a line ends with it.
inline constexpr char16_t kSoftHyphen = u'\u00AD';

struct TTextChar {
  char32_t Code = 0;     // in the case that the markup asks for
  qsizetype Offset = 0;  // in the source
  TFontStyles Style;
  TColor Color = clNone;  // that the markup gives it
  const TGlyph* Glyph = nullptr;
};

class ZELOBJECTSDB_EXPORT TFormattedText {
 public:
  // `lexer` has parsed its text, whose lines end with a line feed. `fontName` must outlive this
  // object.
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
  std::array<TGlyphCache*, 4> FFaces{};  // by the bits for bold and italic
};

}  // namespace orv
