// Reads and writes of the system that go on after interruptions and short transfers.
#pragma once

#include <cerrno>
#include <cstdint>

namespace orv {

// `move` takes what is done and what is left, and answers as read and write do. Ends when nothing
// moves any more; answers the number of bytes moved.
template <typename F>
int64_t MoveAll(int64_t count, F move) {
  int64_t done = 0;
  while (done < count) {
    const int64_t part = move(done, count - done);
    if (part < 0 && errno == EINTR) continue;
    if (part <= 0) break;
    done += part;
  }
  return done;
}

}  // namespace orv
