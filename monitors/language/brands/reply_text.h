// Parses the replies of printers. These functions never read beyond the end of the data.
#pragma once

#include <cstdint>
#include <string>
#include <string_view>
#include "base/little_endian.h"

namespace vlm {

inline constexpr char kSoh = 0x01, kStx = 0x02, kEtx = 0x03, kAck = 0x06;

inline bool Contains(std::string_view text, std::string_view part) {
  return text.find(part) != text.npos;
}

// Returns `count` bytes, beginning at `at`, or fewer if the data is too short.
inline std::string_view Slice(std::string_view bytes, size_t at,
                              size_t count = std::string_view::npos) {
  return at < bytes.size() ? bytes.substr(at, count) : std::string_view();
}
inline std::string_view UpToZero(std::string_view bytes) {
  return bytes.substr(0, bytes.find('\0'));
}
// The text behind the first `key`. Empty when the key is missing.
std::string_view TextAfter(std::string_view text, std::string_view key);

// Returns the number at the beginning of the text, which may have leading blanks and a sign.
// Returns 0 if there is none.
int32_t LeadingNumber(std::string_view text, int base = 10);

// Returns the little-endian number at the position `at`. Missing bytes are treated as 0.
template <typename T>
T NumberAt(std::string_view bytes, size_t at) {
  char stored[sizeof(T)] = {};
  Slice(bytes, at).copy(stored, sizeof stored);
  return base::LoadLe<T>(stored);
}

template <typename T>
std::string LittleEndian(T value) {
  std::string bytes(sizeof value, '\0');
  base::StoreLe<T>(bytes.data(), value);
  return bytes;
}

// Returns the number of complete frames between STX and ETX.
int CountFrames(std::string_view bytes);

}  // namespace vlm
