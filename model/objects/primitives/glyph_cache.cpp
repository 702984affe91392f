#include "model/objects/primitives/glyph_cache.h"

#include <QHash>
#include <map>

#include "common/font_manager.h"
#include "drawing/fonts/font_face.h"

namespace orv {
namespace {

struct TCaches {
  // Caches by the installed font face. Users can assign another face to a font name at any time.
  std::map<std::tuple<QString, bool, bool>, TGlyphCache> ByFace;
  // Caches by font name, because finding the face of a name takes longer than laying out a line.
  std::map<unsigned, QHash<QString, TGlyphCache*>> ByName;
  unsigned Revision = 0;  // revision of the font manager when ByName was filled
  // The last font that was looked up. Most texts have the same font as the previous one.
  struct {
    QString Name;
    TFontStyles Styles;
    TGlyphCache* Cache = nullptr;
  } Latest;
};

TCaches& Caches() {
  static TCaches caches;
  return caches;
}

}  // namespace

TGlyphCache& TGlyphCache::Of(const QString& fontName, TFontStyles styles) {
  TCaches& caches = Caches();
  const unsigned revision = zelFontManager ? zelFontManager->Revision() : 0;
  if (std::exchange(caches.Revision, revision) != revision) {
    caches.ByName.clear();
    caches.Latest = {};
  }
  if (caches.Latest.Cache && styles == caches.Latest.Styles && fontName == caches.Latest.Name)
    return *caches.Latest.Cache;
  TGlyphCache*& known = caches.ByName[styles.Bits()][fontName];
  if (!known) {
    const QFont face = FontOf(fontName, styles);
    const std::tuple key(face.family(), face.bold(), face.italic());
    known = &caches.ByFace.try_emplace(key, fontName, styles).first->second;
  }
  caches.Latest = {fontName, styles, known};
  return *known;
}

void TGlyphCache::FreeAll() {
  Caches() = {};
}

const TGlyph* TGlyphCache::LookUp(char32_t character) {
  const auto [entry, isNew] = FGlyphs.try_emplace(character);
  TGlyph& glyph = entry->second;
  if (isNew) {
    if (const std::optional<TZWDeStrokes> strokes = FFont.GetCharacterGlyphs(character)) {
      glyph = {MakeShape<TZWDeChar>(*strokes), strokes->CellIncX2()};
      glyph.Shape->MirrorPoints(0);
      glyph.Bounds = glyph.Shape->GetBounds();
      glyph.IsMissing = !FFont.HasCharacter(character);
    }
  }
  return glyph.Shape ? &glyph : nullptr;
}

}  // namespace orv
