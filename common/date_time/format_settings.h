// How a locale writes dates, times and numbers.
#pragma once

#include <QLocale>
#include <QString>
#include <array>

#include "zelcommon_export.h"

namespace orv {

struct TFormatSettings {
  QString DateSeparator;  // what "/" in a date format stands for
  QString TimeSeparator;  // what ":" in a time format stands for
  // Date formats use the letters d, M and y; time formats "h" or "hh", "mm", "ss" and "AMPM", which
  // makes the hours those of a clock with 12.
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
