// A point in time packed into one number.
#pragma once

#include <QDateTime>
#include <cstdint>

namespace orv::TzelUtils {

// The day, counted from 1 for 1 January of the year 1, in the high half, and the milliseconds of
// the day in the low one.
inline int64_t TimeStampToInt64(const QDateTime& time) {
  constexpr int64_t kJulianDayBeforeYearOne = 1721425;
  return (time.date().toJulianDay() - kJulianDayBeforeYearOne) << 32 |
         time.time().msecsSinceStartOfDay();
}

}  // namespace orv::TzelUtils
