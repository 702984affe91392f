#include "model/objects/primitives/glyph_cache.h"

#include <map>

#include "drawing/fonts/font_face.h"

namespace orv {
namespace {

// By the installed face, since users may have another one stand for a name at any time.
using TFaceKey = std::tuple<QString, bool, bool>;

std::map<TFaceKey, TGlyphCache>& Caches() {
  static std::map<TFaceKey, TGlyphCache> caches;
  return caches;
}

}  // namespace

TGlyphCache& TGlyphCache::Of(const QString& fontName, TFontStyles styles) {
  const QFont face = FontOf(fontName, styles);
  const TFaceKey key(face.family(), face.bold(), face.italic());
  return Caches().try_emplace(key, fontName, styles).first->second;
}

void TGlyphCache::FreeAll() {
  Caches().clear();
}

const TGlyph* TGlyphCache::Find(char32_t character) {
  const auto [entry, isNew] = FGlyphs.try_emplace(character);
  TGlyph& glyph = entry->second;
  if (isNew) {
    if (const std::optional<TZWDeStrokes> strokes = FFont.GetCharacterGlyphs(character)) {
      glyph = {MakeShape<TZWDeChar>(*strokes), strokes->CellIncX2()};
      glyph.Shape->MirrorPoints(0);
    }
  }
  return glyph.Shape ? &glyph : nullptr;
}

}  // namespace orv
