// Converts the caller's text to the values that Data Matrix encodes: characters, raw bytes and
// function characters.
#pragma once

#include <cstdint>
#include <string_view>
#include <vector>

namespace barq::datamatrix {

// Values of the message. 0 to 127 are ASCII, 128 to 255 are extended characters, and the function
// characters follow.
enum Value : uint16_t {
  kFnc1 = 256,
  kStructuredAppend = 257,  // followed by three values
  kReaderProgramming = 258,
  kMacro05 = 260,
  kMacro06 = 261,
  kEci = 263,  // followed by one to three values
  kEndOfData = 264,
};

inline constexpr size_t kMaxValues = 3116;
// Rules that look ahead may read this many values past the end mark.
inline constexpr size_t kValuesPastEnd = 3;

// The values of a text, followed by kEndOfData and `kValuesPastEnd` zeros. Throws EncodeError for a
// character without a value.
std::vector<uint16_t> ValuesOf(std::u16string_view data);

// Returns the number of values that follow a kEci. It depends on the first one.
constexpr int EciLength(uint16_t first) {
  return first > 191 ? 3 : first > 127 ? 2 : 1;
}

}  // namespace barq::datamatrix
