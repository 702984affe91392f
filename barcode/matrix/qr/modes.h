// The modes of QR Code segments and their lengths in bits.
#pragma once

#include <cstddef>
#include <cstdint>

#include "base/ascii.h"

namespace barq::qr {

// The modes in ascending order: Alphanumeric includes the characters of Numeric, and Byte includes
// all characters.
enum class Mode : uint8_t { Numeric, Alphanumeric, Byte, Kanji };

// The length of the character count in bits for versions 1 to 9, 10 to 26 and 27 to 40.
inline constexpr uint8_t nch_indicate[3][4] = {{10, 9, 8, 8}, {12, 11, 16, 10}, {14, 13, 16, 12}};

constexpr int TierOf(int version) {
  return version <= 9 ? 0 : version <= 26 ? 1 : 2;
}

constexpr int DataBits(Mode mode, size_t bytes) {
  const int count = static_cast<int>(bytes);
  switch (mode) {
    case Mode::Numeric:
      return count / 3 * 10 + (count % 3 == 0 ? 0 : count % 3 == 1 ? 4 : 7);
    case Mode::Alphanumeric:
      return count / 2 * 11 + count % 2 * 6;
    case Mode::Byte:
      return count * 8;
    default:
      return (count + 1) / 2 * 13;
  }
}

// Returns the length of a segment in bits, including its mode indicator and character count.
constexpr int SegmentBits(Mode mode, size_t bytes, int tier) {
  return 4 + nch_indicate[tier][static_cast<int>(mode)] + DataBits(mode, bytes);
}

// Returns the value of one of the 45 alphanumeric characters, or -1 for other characters.
constexpr int AlphanumericValue(unsigned char c) {
  if (base::IsDigit(c)) return c - '0';
  if (base::IsUpper(c)) return c - 'A' + 10;
  switch (c) {
    case ' ':
      return 36;
    case '$':
      return 37;
    case '%':
      return 38;
    case '*':
      return 39;
    case '+':
      return 40;
    case '-':
      return 41;
    case '.':
      return 42;
    case '/':
      return 43;
    case ':':
      return 44;
    default:
      return -1;
  }
}

}  // namespace barq::qr
