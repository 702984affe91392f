// A text with its markup resolved: the characters that show, each with its glyph and its looks.
#pragma once

#include <QVarLengthArray>
#include <array>

#include "model/objects/markup/lexer.h"
#include "model/objects/primitives/glyph_cache.h"

namespace orv {

// Shows only where a line ends with it.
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
  // The lexer has parsed its data, whose lines end with a line feed. The name must outlive this.
  TFormattedText(const TzelLexer& lexer, const QString& fontName, TFontStyles style);

  // With the tags.
  const QString& Source() const { return FSource; }
  // Those that show of that part of the source.
  std::span<const TTextChar> Chars(qsizetype begin, qsizetype end) const;
  // What the font lacks of them, each once.
  QString MissingCharacters() const;
  // One that is not in the source.
  TTextChar MakeChar(char32_t code, TFontStyles style, TColor color = clNone) {
    return {.Code = code, .Style = style, .Color = color, .Glyph = FaceOf(style).Find(code)};
  }

  bool HasCharacter(char32_t code, TFontStyles style) { return FaceOf(style).HasCharacter(code); }

  // The offset of the next line feed, or the end of the source.
  qsizetype EndOfLine(qsizetype from) const;
  // Makes the line feed there a space.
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
