#include "packages/framework/look/icons.h"

#include <QFile>

namespace orv {

using namespace Qt::StringLiterals;

QIcon Icon(const char* name) {
  const QString own = u":/icons/%1.svg"_s.arg(QLatin1StringView(name));
  return QFile::exists(own) ? QIcon(own) : QIcon::fromTheme(QLatin1StringView(name));
}

QIcon FlagIcon(const QString& country) {
  const QString file = u"/usr/share/iso-flags-svg/country-4x3/%1.svg"_s.arg(country.toLower());
  return QFile::exists(file) ? QIcon(file) : QIcon();
}

}  // namespace orv
