// The times of entries: 100 ns since 1601 in UTC, and packed as a local date and time of DOS.
#pragma once

#include <cstdint>
#include <optional>

#include "zelcore02_export.h"

namespace orv {

// In steps of two seconds, which is what a DOS time can tell.
ZELCORE02_EXPORT int64_t FileTimeNow();

ZELCORE02_EXPORT int64_t FileTimeFromUnix(int64_t seconds);
ZELCORE02_EXPORT int64_t UnixFromFileTime(int64_t time);

// The date in the high word. Nothing for what lies outside 1980 to 2107 or is no date.
ZELCORE02_EXPORT std::optional<int32_t> FileTimeToDosDateTime(int64_t time);
ZELCORE02_EXPORT std::optional<int64_t> DosDateTimeToFileTime(int32_t age);

}  // namespace orv
