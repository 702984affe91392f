#include "common/date_time/date_time_fields.h"

using namespace Qt::StringLiterals;

namespace orv {
namespace {

using enum TzelDatetimeToken;
using TSettings = TFormatSettings;

int Day(const QDateTime& time) {
  return time.date().day();
}
int DayOfYear(const QDateTime& time) {
  return time.date().dayOfYear();
}
int DayFromMonday(const QDateTime& time) {
  return time.date().dayOfWeek();
}
int DayFromSunday(const QDateTime& time) {
  return time.date().dayOfWeek() % 7;
}
int Week(const QDateTime& time) {
  return time.date().weekNumber();
}
int Month(const QDateTime& time) {
  return time.date().month();
}
int Year(const QDateTime& time) {
  return time.date().year();
}
int YearOfCentury(const QDateTime& time) {
  return time.date().year() % 100;
}
int Hour(const QDateTime& time) {
  return time.time().hour();
}
// Returns the hour from 0 to 12. Midnight is 0 and noon is 12, as in the printers.
int HourOf12(const QDateTime& time) {
  return Hour(time) > 12 ? Hour(time) - 12 : Hour(time);
}
int Minute(const QDateTime& time) {
  return time.time().minute();
}
int Second(const QDateTime& time) {
  return time.time().second();
}

template <int (*Value)(const QDateTime&), int Width>
QString Number(const QDateTime& time, const TSettings&) {
  return QString::number(Value(time)).rightJustified(Width, u'0');
}

QString ShortMonth(const QDateTime& time, const TSettings& settings) {
  return settings.ShortMonthNames[Month(time) - 1];
}
QString LongMonth(const QDateTime& time, const TSettings& settings) {
  return settings.LongMonthNames[Month(time) - 1];
}
QString ShortDay(const QDateTime& time, const TSettings& settings) {
  return settings.ShortDayNames[DayFromSunday(time)];
}
QString ThreeOfDay(const QDateTime& time, const TSettings& settings) {
  return ShortDay(time, settings).left(3);
}
QString LongDay(const QDateTime& time, const TSettings& settings) {
  return settings.LongDayNames[DayFromSunday(time)];
}
QString HalfOfDay(const QDateTime& time, const TSettings&) {
  return Hour(time) < 12 ? u"am"_s : u"pm"_s;
}
QString IsoDate(const QDateTime& time, const TSettings&) {
  return time.toString(u"yyyyMMdd");
}
QString IsoTime(const QDateTime& time, const TSettings&) {
  return time.toString(u"HHmmss");
}
QString IsoOrdinal(const QDateTime& time, const TSettings& settings) {
  return Number<Year, 4>(time, settings) + Number<DayOfYear, 3>(time, settings);
}

constexpr TDateTimeField kFields[] = {
    {u"d", zeldttDay, Number<Day, 1>},
    {u"dd", zeldttDay02, Number<Day, 2>},
    {u"d1", zeldttDofY, Number<DayOfYear, 3>},
    {u"dd2", zeldttWDay2, ThreeOfDay},
    {u"ddd", zeldttWDay3, ThreeOfDay},
    {u"dddd", zeldttWDay, LongDay},
    {u"AAA", zeldttWDay3, ShortDay},
    {u"AAAA", zeldttWDay0, LongDay},
    {u"w", zeldttISOWDay, Number<DayFromMonday, 1>},
    {u"w0", zeldttWDay0, Number<DayFromSunday, 1>},
    {u"ww", zeldttWeek, Number<Week, 1>},
    {u"ww2", zeldttWeek02, Number<Week, 2>},
    {u"m", zeldttMonth, Number<Month, 1>},
    {u"mm", zeldttMonth02, Number<Month, 2>},
    {u"mmm", zeldttMon, ShortMonth},
    {u"mmmm", zeldttMonth0, LongMonth},
    {u"yy", zeldttYY, Number<YearOfCentury, 2>},
    {u"yyyy", zeldttYYYY, Number<Year, 4>},
    {u"H12", zeldttH12, Number<HourOf12, 1>},
    {u"H012", zeldttH012, Number<HourOf12, 2>},
    {u"H24", zeldttH24, Number<Hour, 1>},
    {u"H024", zeldttH024, Number<Hour, 2>},
    {u"n", zeldttMin, Number<Minute, 1>},
    {u"nn", zeldttMin, Number<Minute, 2>},
    {u"s", zeldttSec, Number<Second, 1>},
    {u"ss", zeldttSec, Number<Second, 2>},
    {u"xm", zeldttXM, HalfOfDay},
    {u"ISODATE", zeldttISODate, IsoDate},
    {u"ISOTIME", zeldttISOTime, IsoTime},
    {u"ISOWDAY", zeldttISOWDay, Number<DayFromMonday, 1>},
    {u"ISOORDINAL", zeldttISOOrdinal, IsoOrdinal},
};

}  // namespace

const TDateTimeField* FindDateTimeField(QStringView picture) {
  const auto found = std::find_if(std::begin(kFields), std::end(kFields), [&](const auto& field) {
    return picture == QStringView(field.Picture);
  });
  return found == std::end(kFields) ? nullptr : found;
}

}  // namespace orv
