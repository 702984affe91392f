#include "common/font_manager.h"

#include <QFont>
#include <QFontDatabase>

namespace orv {
namespace {

constexpr struct {
  const char* Font;
  const char* Twins[2];
} kSameMeasures[] = {
    {"Arial", {"Liberation Sans", "Arimo"}},
    {"Times New Roman", {"Liberation Serif", "Tinos"}},
    {"Courier New", {"Liberation Mono", "Cousine"}},
};

}  // namespace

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
  return FaceOf(fontName).isEmpty() ? FDefaultFont : fontName;
}

QString TzelFontManager::FaceOf(const QString& fontName) const {
  const std::lock_guard guard(FLock);
  if (FFontList.contains(fontName, Qt::CaseInsensitive)) return fontName;
  for (const auto& [font, twins] : kSameMeasures) {
    if (fontName.compare(QLatin1String(font), Qt::CaseInsensitive) != 0) continue;
    for (const char* twin : twins)
      if (FFontList.contains(QLatin1String(twin))) return QString::fromLatin1(twin);
  }
  return {};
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
