#include "drawing/fonts/font_face.h"

#include <QFontDatabase>

#include "common/font_manager.h"

namespace orv {
namespace {

QString InstalledFace(const QString& name) {
  if (!zelFontManager) return name;
  const QString face = zelFontManager->FaceOf(zelFontManager->CheckForFont(name));
  return face.isEmpty() ? QFontDatabase::systemFont(QFontDatabase::GeneralFont).family() : face;
}

bool NeedsBoldFace(const QString& name) {
  return zelFontManager && zelFontManager->NeedsBoldFace(zelFontManager->CheckForFont(name));
}

}  // namespace

QFont FontOf(const QString& name, TFontStyles styles) {
  QFont font(InstalledFace(name));
  font.setStyleStrategy(
      static_cast<QFont::StyleStrategy>(QFont::PreferOutline | QFont::NoFontMerging));
  font.setHintingPreference(QFont::PreferNoHinting);
  font.setBold(styles.Contains(TFontStyle::fsBold) || NeedsBoldFace(name));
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
