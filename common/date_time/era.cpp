#include "common/date_time/era.h"

#include <langinfo.h>

#include <array>
#include <ctime>

namespace orv {
namespace {

QString FormatByEra(QDate date, const char* format) {
  if (*nl_langinfo(ERA) == '\0') return {};
  std::tm time{};
  time.tm_mday = date.day();
  time.tm_mon = date.month() - 1;
  time.tm_year = date.year() - 1900;
  std::array<char, 128> text;
  return QString::fromUtf8(text.data(), std::strftime(text.data(), text.size(), format, &time));
}

}  // namespace

QString EraName(QDate date) {
  return FormatByEra(date, "%EC");
}

QString EraYear(QDate date, qsizetype width) {
  const QString year = FormatByEra(date, "%Ey");
  if (year.isEmpty()) return year;
  const int digits = width > 2 ? 4 : static_cast<int>(width);
  return QString::number(year.toInt()).rightJustified(digits, u'0');
}

}  // namespace orv
