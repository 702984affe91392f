#include "common/font_manager.h"

#include <QFont>
#include <QFontDatabase>
#include <algorithm>

namespace orv {
namespace {

struct TStandIn {
  const char* Font;
  const char* Faces[2];  // fonts with the same metrics, of which the first installed one is used
  // Built into the printers, so users may choose it even if it is not installed.
  bool IsResident = false;
  bool IsBold = false;
};

// The default font if the preferred one is not installed.
constexpr QStringView kLastResort = u"Arial";

constexpr TStandIn kStandIns[] = {
    {"Arial", {"Liberation Sans", "Arimo"}},
    {"Times New Roman", {"Liberation Serif", "Tinos"}},
    {"Courier New", {"Liberation Mono", "Cousine"}},
    {"Swiss 721", {"Liberation Sans", "Arimo"}, true},
    {"Swiss 721 Bold", {"Liberation Sans", "Arimo"}, true, true},
    {"Monospace 821", {"Liberation Mono", "Cousine"}, true},
    {"AR Heiti Medium GB-Mono", {"WenQuanYi Micro Hei Mono", "WenQuanYi Zen Hei Mono"}, true},
};

const TStandIn* StandInFor(const QString& fontName) {
  const auto found = std::ranges::find_if(kStandIns, [&](const TStandIn& standIn) {
    return fontName.compare(QLatin1String(standIn.Font), Qt::CaseInsensitive) == 0;
  });
  return found == std::end(kStandIns) ? nullptr : found;
}

// Removes the foundry, as in "C059 [urw]". Qt adds it when a family is installed from several
// foundries, and often also when its files have two formats.
QString WithoutFoundry(const QString& face) {
  const qsizetype foundry = face.endsWith(u']') ? face.lastIndexOf(u" [") : -1;
  return foundry > 0 ? face.left(foundry) : face;
}

}  // namespace

TzelFontManager* zelFontManager = nullptr;

void TzelFontManager::Init() {
  const std::lock_guard guard(FLock);
  ReadSubstitutedFonts();
  ReadFonts();
  ++FRevision;
}

TzelFontManager::TFontListLock TzelFontManager::LockList() {
  return {FLock, FFontList};
}

std::optional<QString> TzelFontManager::SubstituteOf(const QString& fontName) const {
  for (const QString& line : FSubstitutions) {
    const qsizetype equals = line.indexOf('=');
    if (equals >= 0 && line.left(equals).compare(fontName, Qt::CaseInsensitive) == 0)
      return line.mid(equals + 1);
  }
  return std::nullopt;
}

QString TzelFontManager::CheckForFont(const QString& fontName) const {
  const std::lock_guard guard(FLock);
  if (const std::optional<QString> substitute = SubstituteOf(fontName)) return *substitute;
  return FaceOf(fontName).isEmpty() ? FDefaultFont : fontName;
}

bool TzelFontManager::Lacks(const QString& fontName) const {
  const std::lock_guard guard(FLock);
  return !SubstituteOf(fontName) && FaceOf(fontName).isEmpty();
}

bool TzelFontManager::MayStandInFor(const QString& fontName, const QString& missing) const {
  const std::lock_guard guard(FLock);
  return fontName == kLastResort || fontName == FDefaultFont || fontName == SubstituteOf(missing);
}

QString TzelFontManager::FaceOf(const QString& fontName) const {
  const std::lock_guard guard(FLock);
  // Older labels hold names with a foundry.
  if (const QString face = WithoutFoundry(fontName); FInstalled.contains(face, Qt::CaseInsensitive))
    return face;
  if (const TStandIn* const standIn = StandInFor(fontName)) {
    for (const char* face : standIn->Faces)
      if (FInstalled.contains(QLatin1String(face))) return QString::fromLatin1(face);
  }
  return {};
}

bool TzelFontManager::NeedsBoldFace(const QString& fontName) const {
  const TStandIn* const standIn = StandInFor(fontName);
  return standIn && standIn->IsBold && FaceOf(fontName) != fontName;
}

QStringList TzelFontManager::FontSubstitutions() const {
  const std::lock_guard guard(FLock);
  return FSubstitutions;
}

void TzelFontManager::SetFontSubstitutions(const QStringList& lines) {
  const std::lock_guard guard(FLock);
  FSubstitutions = lines;
  FSubstitutions.sort(Qt::CaseInsensitive);
  ++FRevision;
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
  // An alias may be followed by a comma and a character set.
  FSystemAliases.clear();
  for (const QString& alias : QFont::substitutions()) {
    const QString font = alias.section(',', 0, 0);
    if (!StandInFor(font)) FSystemAliases += font;  // all others were set by ReadFonts
  }
}

void TzelFontManager::ReadFonts() {
  FInstalled.clear();
  for (const QString& face : QFontDatabase::families()) {
    if (!QFontDatabase::isScalable(face)) continue;
    if (!FShowVerticalFonts && (face.toUpper() == u"DEFAULT" || face.startsWith('@'))) continue;
    if (FSystemAliases.contains(face, Qt::CaseInsensitive)) continue;
    FInstalled += WithoutFoundry(face);
  }
  FInstalled.removeDuplicates();
  FFontList = FInstalled;
  for (const TStandIn& standIn : kStandIns) {
    const QString font = QString::fromLatin1(standIn.Font);
    const QString face = FaceOf(font);
    if (!standIn.IsResident || face.isEmpty() || face == font) continue;
    FFontList += font;
    // Makes Qt use the metrics of the font that is really used.
    QFont::insertSubstitution(font, face);
  }
  FFontList.sort(Qt::CaseInsensitive);
  if (!FInstalled.contains(FDefaultFont, Qt::CaseInsensitive))
    FDefaultFont = kLastResort.toString();
}

}  // namespace orv
