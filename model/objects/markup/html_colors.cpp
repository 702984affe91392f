#include "model/objects/markup/html_colors.h"

#include <QColor>
#include <algorithm>

namespace orv {
namespace {

// Qt also knows these names, which the markup does not have. Labels have always shown them in
// black.
constexpr QStringView kUnknownNames[] = {u"darkgrey",  u"darkslategrey", u"dimgrey",
                                         u"grey",      u"lightgray",     u"lightslategrey",
                                         u"slategrey", u"transparent",   u"yellowgreen"};

constexpr qsizetype kHexLength = 7;  // includes the "#"

}  // namespace

TColor HTML2Color(QStringView value) {
  const bool isHex = value.startsWith(u'#');
  if (isHex && value.size() < kHexLength) return clBlack;
  const QString name = (isHex ? value.first(kHexLength) : value).toString().toLower();
  // Qt would ignore blanks within a name.
  const bool isName = std::ranges::all_of(name, [](QChar c) { return c.isLetter(); }) &&
                      std::ranges::find(kUnknownNames, name) == std::end(kUnknownNames);
  const QColor color = isHex || isName ? QColor::fromString(name) : QColor();
  return color.isValid() ? FromQColor(color) : clBlack;
}

}  // namespace orv
