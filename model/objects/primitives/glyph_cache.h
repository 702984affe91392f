// The glyphs of each face and style, read from the font once. For the user interface's thread only.
#pragma once

#include <array>
#include <unordered_map>

#include "model/objects/primitives/glyph_shape.h"

namespace orv {

// A character's outlines in the font's units, with y pointing down from the base line and x counted
// from the pen.
struct TGlyph {
  std::unique_ptr<TZWDeChar, DestroyShape> Shape;
  double Advance = 0;
  TRectF Bounds;           // of the shape
  bool IsMissing = false;  // then Shape is the font's sign for a missing character
};

class ZELOBJECTSDB_EXPORT TGlyphCache {
 public:
  // Returns the cache for a font name in a label. References to it are valid until FreeAll.
  static TGlyphCache& Of(const QString& fontName, TFontStyles styles);
  // Must be called before the application object is destroyed, because fonts cannot be used after
  // that.
  static void FreeAll();

  TGlyphCache(const QString& fontName, TFontStyles styles) : FFont(fontName, styles) {}

  // The glyph of a character; null when the font has no outlines.
  const TGlyph* Find(char32_t character) {
    if (character >= FLatin.size()) return LookUp(character);
    return FLatin[character] ? FLatin[character] : FLatin[character] = LookUp(character);
  }

  bool HasCharacter(char32_t character) const { return FFont.HasCharacter(character); }

 private:
  const TGlyph* LookUp(char32_t character);

  TZWDeTTF FFont;
  std::unordered_map<char32_t, TGlyph> FGlyphs;
  std::array<const TGlyph*, 256> FLatin{};  // direct access to the most common glyphs
};

}  // namespace orv
