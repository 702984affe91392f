// The formats of dates, times and numbers in a locale.
#pragma once

#include <QLocale>
#include <QString>
#include <array>

#include "zelcommon_export.h"

namespace orv {

struct TFormatSettings {
  QString DateSeparator;  // replaces "/" in date formats
  QString TimeSeparator;  // replaces ":" in time formats
  // Date formats contain the letters d, M and y. Time formats contain "h" or "hh", "mm", "ss" and
  // "AMPM", which switches to the 12-hour clock.
  QString ShortDateFormat;
  QString LongDateFormat;
  QString ShortTimeFormat;
  QString LongTimeFormat;
  std::array<QString, 12> ShortMonthNames;
  std::array<QString, 12> LongMonthNames;
  std::array<QString, 7> ShortDayNames;  // Sunday first
  std::array<QString, 7> LongDayNames;
  QString DecimalSeparator;
  QString ThousandSeparator;

  ZELCOMMON_EXPORT static TFormatSettings FromLocale(const QLocale& locale = QLocale::system());
};

}  // namespace orv
