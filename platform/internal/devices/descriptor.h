// Waiting on file descriptors.
#pragma once

#include <poll.h>

#include <cerrno>
#include <chrono>

namespace platform {

using Clock = std::chrono::steady_clock;

// Waits for one of `events` or an error. False when neither came before `end`. With 0 for `events`
// only errors end the wait.
inline bool PollUntil(int descriptor, short events, Clock::time_point end) {
  for (;;) {
    const auto left = std::chrono::ceil<std::chrono::milliseconds>(end - Clock::now()).count();
    constexpr long kLongest = 1'000'000;
    pollfd entry{descriptor, events, 0};
    const int result =
        poll(&entry, 1, static_cast<int>(left < 0 ? 0 : std::min<long>(left, kLongest)));
    if (result > 0) return true;
    if (result < 0 && errno != EINTR) return true;
    if (result == 0 && Clock::now() >= end) return false;
  }
}

}  // namespace platform
