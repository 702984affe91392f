// Returns bytes that don't repeat and compress to about a third.
#pragma once

#include <string>

namespace orv {

inline std::string Pattern(size_t size, unsigned seed = 1) {
  std::string bytes(size, '\0');
  unsigned state = seed * 2654435761U + 1;
  for (size_t i = 0; i < size; ++i) {
    state = state * 1664525 + 1013904223;
    bytes[i] = i % 16 < 10 ? static_cast<char>('a' + (i / 16 + seed) % 26)
                           : static_cast<char>(state >> 24);
  }
  return bytes;
}

}  // namespace orv
