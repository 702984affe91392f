#include "common/font_manager.h"

#include <QFont>
#include <QFontDatabase>

namespace orv {

TzelFontManager* zelFontManager = nullptr;

void TzelFontManager::Init() {
  const std::lock_guard guard(FLock);
  ReadSubstitutedFonts();
  ReadFonts();
}

TzelFontManager::TFontListLock TzelFontManager::LockList() {
  return {FLock, FFontList};
}

QString TzelFontManager::CheckForFont(const QString& fontName) const {
  const std::lock_guard guard(FLock);
  for (const QString& line : FSubstitutions) {
    const qsizetype equals = line.indexOf('=');
    if (equals >= 0 && line.left(equals).compare(fontName, Qt::CaseInsensitive) == 0)
      return line.mid(equals + 1);
  }
  return FFontList.contains(fontName, Qt::CaseInsensitive) ? fontName : FDefaultFont;
}

QStringList TzelFontManager::FontSubstitutions() const {
  const std::lock_guard guard(FLock);
  return FSubstitutions;
}

void TzelFontManager::SetFontSubstitutions(const QStringList& lines) {
  const std::lock_guard guard(FLock);
  FSubstitutions = lines;
  FSubstitutions.sort(Qt::CaseInsensitive);
}

bool TzelFontManager::ShowVerticalFonts() const {
  const std::lock_guard guard(FLock);
  return FShowVerticalFonts;
}

void TzelFontManager::SetShowVerticalFonts(bool value) {
  const std::lock_guard guard(FLock);
  if (value == FShowVerticalFonts) return;
  FShowVerticalFonts = value;
  Init();
}

void TzelFontManager::ReadSubstitutedFonts() {
  // An alias may carry a character set behind a comma.
  FSystemAliases.clear();
  for (const QString& alias : QFont::substitutions()) FSystemAliases += alias.section(',', 0, 0);
}

void TzelFontManager::ReadFonts() {
  FFontList.clear();
  for (const QString& face : QFontDatabase::families()) {
    if (!QFontDatabase::isScalable(face)) continue;
    if (!FShowVerticalFonts && (face.toUpper() == u"DEFAULT" || face.startsWith('@'))) continue;
    if (FSystemAliases.contains(face, Qt::CaseInsensitive)) continue;
    FFontList += face;
  }
  FFontList.sort(Qt::CaseInsensitive);
  if (!FFontList.contains(FDefaultFont, Qt::CaseInsensitive))
    FDefaultFont = QStringLiteral("Arial");
}

}  // namespace orv
