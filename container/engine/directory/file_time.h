// The times of entries. They are counted in 100 ns since 1601 in UTC, or packed as a local DOS date
// and time.
#pragma once

#include <cstdint>
#include <optional>

#include "zelcore02_export.h"

namespace orv {

// The current time, in steps of two seconds like DOS times.
ZELCORE02_EXPORT int64_t FileTimeNow();

ZELCORE02_EXPORT int64_t FileTimeFromUnix(int64_t seconds);
ZELCORE02_EXPORT int64_t UnixFromFileTime(int64_t time);

// Convert to and from DOS times, which have the date in the high word. Return std::nullopt for
// invalid dates and for years outside 1980 to 2107.
ZELCORE02_EXPORT std::optional<int32_t> FileTimeToDosDateTime(int64_t time);
ZELCORE02_EXPORT std::optional<int64_t> DosDateTimeToFileTime(int32_t age);

}  // namespace orv
