#include "drawing/glyphs/font_face.h"

#include "common/font_manager.h"

namespace orv {
namespace {

// Has the measures of the font manager's last resort, which few machines of this kind have.
const QString kStandIn = QStringLiteral("Liberation Sans");

QString InstalledFace(const QString& name) {
  if (!zelFontManager) return name;
  const QString face = zelFontManager->CheckForFont(name);
  return zelFontManager->LockList()->contains(face, Qt::CaseInsensitive) ? face : kStandIn;
}

}  // namespace

QFont FontOf(const QString& name, TFontStyles styles) {
  QFont font(InstalledFace(name));
  font.setStyleStrategy(
      static_cast<QFont::StyleStrategy>(QFont::PreferOutline | QFont::NoFontMerging));
  font.setHintingPreference(QFont::PreferNoHinting);
  font.setBold(styles.Contains(TFontStyle::fsBold));
  font.setItalic(styles.Contains(TFontStyle::fsItalic));
  font.setUnderline(styles.Contains(TFontStyle::fsUnderline));
  font.setStrikeOut(styles.Contains(TFontStyle::fsStrikeOut));
  return font;
}

QRawFont DesignFontOf(const QFont& font) {
  QRawFont raw = QRawFont::fromFont(font);
  if (raw.isValid() && raw.unitsPerEm() > 0) raw.setPixelSize(raw.unitsPerEm());
  return raw;
}

}  // namespace orv
