// Reads or writes a number of bytes, and continues after interruptions and partial transfers.
#pragma once

#include <cerrno>
#include <cstdint>

namespace orv {

// Calls `move` with the numbers of finished and remaining bytes. `move` returns the same results as
// read() and write(). Ends when no more bytes are transferred, and returns their total number.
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
