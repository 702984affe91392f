#include "container/engine/directory/file_time.h"

#include <ctime>

namespace orv {
namespace {

constexpr int64_t kTicksPerSecond = 10'000'000;
constexpr int64_t kUnixEpoch = 11'644'473'600;  // in seconds since 1601

}  // namespace

int64_t FileTimeFromUnix(int64_t seconds) {
  return (seconds + kUnixEpoch) * kTicksPerSecond;
}

int64_t UnixFromFileTime(int64_t time) {
  return time / kTicksPerSecond - kUnixEpoch;
}

int64_t FileTimeNow() {
  return FileTimeFromUnix(std::time(nullptr) & ~int64_t{1});
}

std::optional<int32_t> FileTimeToDosDateTime(int64_t time) {
  const std::time_t seconds = UnixFromFileTime(time);
  std::tm local{};
  if (!localtime_r(&seconds, &local) || local.tm_year < 80 || local.tm_year > 207)
    return std::nullopt;
  const uint32_t date = (local.tm_year - 80) << 9 | (local.tm_mon + 1) << 5 | local.tm_mday;
  const uint32_t clock = local.tm_hour << 11 | local.tm_min << 5 | local.tm_sec / 2;
  return static_cast<int32_t>(date << 16 | clock);
}

std::optional<int64_t> DosDateTimeToFileTime(int32_t age) {
  const auto bits = static_cast<uint32_t>(age);
  std::tm local{};
  local.tm_year = static_cast<int>(bits >> 25) + 80;
  local.tm_mon = static_cast<int>(bits >> 21 & 15) - 1;
  local.tm_mday = static_cast<int>(bits >> 16 & 31);
  local.tm_hour = static_cast<int>(bits >> 11 & 31);
  local.tm_min = static_cast<int>(bits >> 5 & 63);
  local.tm_sec = static_cast<int>(bits & 31) * 2;
  local.tm_isdst = -1;
  const std::tm wanted = local;
  const std::time_t seconds = std::mktime(&local);
  // mktime changes an invalid date such as the 30th of February to a day in March.
  if (seconds == -1 || local.tm_mon != wanted.tm_mon || local.tm_mday != wanted.tm_mday)
    return std::nullopt;
  return FileTimeFromUnix(seconds);
}

}  // namespace orv
