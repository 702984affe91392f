#include "model/document/parts/naming.h"

#include <algorithm>

#include "common/text/translate.h"
#include "model/base/errors.h"

namespace orv {
namespace {

struct TPrefix {
  const char* ClassName;
  const char* Prefix;
};

constexpr TPrefix kDefaultPrefixList[] = {
    {"TzelText", "Text"},
    {"TzelPicture", "Image"},
    {"TzelBarcode", "Barcode"},
    {"TzelEllipse", "Ellipse"},
    {"TzelCircle", "Circle"},
    {"TzelArc", "Arc"},
    {"TzelPolyLine", "Polyline"},
    {"TzelRectangle", "Rectangle"},
    {"TzelPackage", "Package"},
    {"TzelFreeLine", "FreeLine"},
    {"TzelPolyBezier", "PolyBezier"},
    {"TzelPolygon", "Polygon"},
    {"TzelPolyPolygon", "PolyPolygon"},
    {"TzelCounter", "Counter"},
    {"TzelFormula", "Formula"},
    {"TzelDateTime", "DateTime"},
    {"TzelPrompt", "Prompt"},
    {"TzelPackPackage", "Pack"},
    {"TzelRuvo", "Ruvo"},
    {"TZWDeGroup", "Group"},
    {"TzelGroup", "Group"},
    {"TzelVariable", "Variable"},
    {"TzelCompoundPrompt", "CompoundPrompt"},
    {"TzelStandaloneFileVariable", "File"},
};

// The class names of all barcode symbologies begin with this text.
constexpr QLatin1String kSymbologyClass("TzelBC_");

[[noreturn]] void Refuse(const char* message, const QString& name) {
  throw EzelUniqueName(QString::asprintf(message, qUtf8Printable(name)));
}

}  // namespace

void CheckForNameValidity(const QString& name) {
  if (name.isEmpty()) throw EzelUniqueName(Tr("Name cannot be empty"));
  if (name.size() > kMaxNameLength) Refuse(gettext("Name '%s' is too long"), name);
  if (!name.front().isLetter()) Refuse(gettext("First char of '%s' must be alpha"), name);
  if (!std::ranges::all_of(name, [](QChar c) { return c.isLetter() || c.isDigit() || c == '_'; }))
    Refuse(gettext("Name '%s' does not comply naming convention"), name);
}

QString DefaultPrefixOf(const char* className) {
  if (QLatin1String(className).startsWith(kSymbologyClass, Qt::CaseInsensitive))
    className = "TzelBarcode";
  for (const TPrefix& entry : kDefaultPrefixList) {
    if (qstricmp(entry.ClassName, className) == 0) return QString::fromLatin1(entry.Prefix);
  }
  return {};
}

}  // namespace orv
