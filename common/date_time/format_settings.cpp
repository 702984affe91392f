#include "common/date_time/format_settings.h"

using namespace Qt::StringLiterals;

namespace orv {
namespace {

// Returns the first character of `separators` that the format contains.
QString SeparatorIn(const QString& format, QStringView separators) {
  for (const QChar character : format) {
    if (separators.contains(character)) return character;
  }
  return separators[0];
}

// Returns the locale's time format without additions such as the time zone.
QString TimeFormat(const QLocale& locale, const QString& seconds) {
  const QString format = locale.timeFormat(QLocale::ShortFormat);
  const QString hours = format.contains(u"hh"_s, Qt::CaseInsensitive) ? u"hh"_s : u"h"_s;
  const QString time = hours + u":mm"_s + seconds;
  const qsizetype marker = format.indexOf(u"AP"_s, 0, Qt::CaseInsensitive);
  if (marker < 0) return time;
  return marker == 0 ? u"AMPM "_s + time : time + u" AMPM"_s;
}

}  // namespace

TFormatSettings TFormatSettings::FromLocale(const QLocale& locale) {
  TFormatSettings settings;
  settings.ShortDateFormat = locale.dateFormat(QLocale::ShortFormat);
  settings.LongDateFormat = locale.dateFormat(QLocale::LongFormat);
  settings.ShortTimeFormat = TimeFormat(locale, {});
  settings.LongTimeFormat = TimeFormat(locale, u":ss"_s);
  settings.DateSeparator = SeparatorIn(settings.ShortDateFormat, u"/.-");
  settings.TimeSeparator = SeparatorIn(locale.timeFormat(QLocale::ShortFormat), u":.");
  for (int month = 0; month < 12; ++month) {
    settings.ShortMonthNames[month] = locale.standaloneMonthName(month + 1, QLocale::ShortFormat);
    settings.LongMonthNames[month] = locale.standaloneMonthName(month + 1, QLocale::LongFormat);
  }
  for (int day = 0; day < 7; ++day) {
    const int fromMonday = day == 0 ? 7 : day;
    settings.ShortDayNames[day] = locale.standaloneDayName(fromMonday, QLocale::ShortFormat);
    settings.LongDayNames[day] = locale.standaloneDayName(fromMonday, QLocale::LongFormat);
  }
  settings.DecimalSeparator = locale.decimalPoint();
  settings.ThousandSeparator = locale.groupSeparator();
  return settings;
}

}  // namespace orv
