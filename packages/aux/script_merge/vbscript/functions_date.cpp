#include <QLocale>

#include "packages/aux/script_merge/vbscript/functions.h"

namespace orv::vbs {
namespace {

using namespace Qt::StringLiterals;

enum class TInterval { Year, Quarter, Month, DayOfYear, Day, Weekday, Week, Hour, Minute, Second };
using enum TInterval;

TInterval IntervalOf(const TValue& name) {
  const qsizetype index = u"yyyy q m y d w ww h n s"_s.split(u' ').indexOf(ToText(name).toLower());
  if (index < 0) Fail(kInvalidArgument);
  return static_cast<TInterval>(index);
}

QDateTime Time(const TValue& value) {
  return TimeOf(ToDate(value));
}

TValue DayOf(QDate day) {
  return DateOf(day.startOfDay(Qt::UTC));
}

TValue TimeOfDay(qint64 seconds) {
  return DateOf(TimeOf({0}).addSecs(seconds));
}

// Returns the day's number in its week, from 1. `firstDay` is the day with which weeks begin; 1 is
// Sunday.
int DayInWeek(QDate day, int firstDay) {
  if (firstDay < 0 || firstDay > 7) Fail(kInvalidArgument);
  return (day.dayOfWeek() + 8 - std::max(firstDay, 1)) % 7 + 1;
}

QDate StartOfWeek(QDate day, int firstDay) {
  return day.addDays(1 - DayInWeek(day, firstDay));
}

// Returns the number of the week. `firstWeek` chooses which week is the first: the one of 1
// January, the first with four days, or the first whole one.
int WeekOfYear(QDate day, int firstDay, int firstWeek) {
  const auto firstWeekOf = [&](int year) {
    return StartOfWeek({year, 1, firstWeek == 2 ? 4 : firstWeek == 3 ? 7 : 1}, firstDay);
  };
  int year = day.year() + (firstWeek == 2 ? 1 : 0);
  while (day < firstWeekOf(year)) --year;
  return static_cast<int>(firstWeekOf(year).daysTo(day) / 7) + 1;
}

TValue Part(TInterval interval, const QDateTime& time, int firstDay = 1, int firstWeek = 1) {
  const QDate day = time.date();
  const int parts[] = {day.year(),
                       (day.month() + 2) / 3,
                       day.month(),
                       day.dayOfYear(),
                       day.day(),
                       DayInWeek(day, firstDay),
                       WeekOfYear(day, firstDay, firstWeek),
                       time.time().hour(),
                       time.time().minute(),
                       time.time().second()};
  return parts[static_cast<size_t>(interval)];
}

template <TInterval interval>
TValue PartOf(TArguments a) {
  return Part(interval, Time(a[0]), IntOr(a, 1, 1));
}

// Returns the length of an interval: in months from Year to Month, in seconds for the others.
qint64 LengthOf(TInterval interval) {
  constexpr qint64 kDay = 86400;
  constexpr qint64 kLengths[] = {12, 3, 1, kDay, kDay, kDay, 7 * kDay, 3600, 60, 1};
  return kLengths[static_cast<size_t>(interval)];
}

int Months(qint64 count) {
  constexpr qint64 kMost = 12 * 10'000;
  if (std::abs(count) > kMost) Fail(kInvalidArgument);
  return static_cast<int>(count);
}

TValue DateAdd(TArguments a) {
  const TInterval interval = IntervalOf(a[0]);
  const qint64 length = ToInt(a[1]) * LengthOf(interval);
  return DateOf(interval <= Month ? Time(a[2]).addMonths(Months(length))
                                  : Time(a[2]).addSecs(length));
}

// Counts how often a new interval begins between the dates. Only "w" counts whole weeks.
TValue DateDiff(TArguments a) {
  const TInterval interval = IntervalOf(a[0]);
  if (interval == Weekday) return Whole(static_cast<double>(Time(a[1]).daysTo(Time(a[2])) / 7));
  const auto count = [&](const QDateTime& time) {
    const QDate day = interval == Week ? StartOfWeek(time.date(), IntOr(a, 3, 1)) : time.date();
    const qint64 seconds =
        day.toJulianDay() * LengthOf(Day) + time.time().msecsSinceStartOfDay() / 1000;
    return (interval <= Month ? day.year() * 12 + day.month() - 1 : seconds) / LengthOf(interval);
  };
  return Whole(static_cast<double>(count(Time(a[2])) - count(Time(a[1]))));
}

TValue DateSerial(TArguments a) {
  int year = ToInt(a[0]);
  if (year >= 0 && year < 100) year += year < 30 ? 2000 : 1900;
  return DayOf(QDate(year, 1, 1)
                   .addMonths(Months(ToInt(a[1]) - qint64{1}))
                   .addDays(ToInt(a[2]) - qint64{1}));
}

TValue FormatDateTime(TArguments a) {
  const QDateTime time = Time(a[0]);
  switch (IntOr(a, 1, 0)) {
    case 0:
      return ToText(ToDate(a[0]));
    case 1:
      return QLocale().toString(time.date());
    case 2:
      return ToText(DayOf(time.date()));
    case 3:
      return time.toString(u"hh:mm:ss"_s);
    case 4:
      return time.toString(u"hh:mm"_s);
    default:
      Fail(kInvalidArgument);
  }
}

int Number(TArguments a, int most) {
  if (ToInt(a[0]) < 1 || ToInt(a[0]) > most) Fail(kInvalidArgument);
  return ToInt(a[0]);
}

QLocale::FormatType NameLength(TArguments a) {
  return IntOr(a, 1, 0) != 0 ? QLocale::ShortFormat : QLocale::LongFormat;
}

// clang-format off
constexpr TFunction kFunctions[] = {
    {u"now", 0, 0, [](TArguments) -> TValue { return DateOf(QDateTime::currentDateTime()); }},
    {u"date", 0, 0, [](TArguments) { return DayOf(QDate::currentDate()); }},
    {u"time", 0, 0, [](TArguments) { return TimeOfDay(QTime(0, 0).secsTo(QTime::currentTime())); }},
    {u"timer", 0, 0, [](TArguments) -> TValue {
       return QTime::currentTime().msecsSinceStartOfDay() / 1000.0; }},
    {u"year", 1, 1, PartOf<Year>, kPassesNull},
    {u"month", 1, 1, PartOf<Month>, kPassesNull},
    {u"day", 1, 1, PartOf<Day>, kPassesNull},
    {u"weekday", 1, 2, PartOf<Weekday>, kPassesNull},
    {u"hour", 1, 1, PartOf<Hour>, kPassesNull},
    {u"minute", 1, 1, PartOf<Minute>, kPassesNull},
    {u"second", 1, 1, PartOf<Second>, kPassesNull},
    {u"datepart", 2, 4, [](TArguments a) {
       return Part(IntervalOf(a[0]), Time(a[1]), IntOr(a, 2, 1), IntOr(a, 3, 1)); }},
    {u"dateadd", 3, 3, DateAdd},
    {u"datediff", 3, 5, DateDiff},
    {u"dateserial", 3, 3, DateSerial},
    {u"timeserial", 3, 3, [](TArguments a) {
       return TimeOfDay((ToInt(a[0]) * qint64{60} + ToInt(a[1])) * 60 + ToInt(a[2])); }},
    {u"datevalue", 1, 1, [](TArguments a) { return DayOf(Time(a[0]).date()); }},
    {u"timevalue", 1, 1, [](TArguments a) { return TimeOfDay(QTime(0, 0).secsTo(Time(a[0]).time())); }},
    {u"formatdatetime", 1, 2, FormatDateTime},
    {u"monthname", 1, 2, [](TArguments a) -> TValue {
       return QLocale().standaloneMonthName(Number(a, 12), NameLength(a)); }},
    {u"weekdayname", 1, 3, [](TArguments a) -> TValue {
       const int fromSunday = Number(a, 7) + std::clamp(IntOr(a, 2, 1), 1, 7) - 1;
       return QLocale().standaloneDayName((fromSunday + 5) % 7 + 1, NameLength(a)); }},
};
// clang-format on

}  // namespace

std::span<const TFunction> DateFunctions() {
  return kFunctions;
}

}  // namespace orv::vbs
