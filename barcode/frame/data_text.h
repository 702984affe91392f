// The text that a caller hands in, one character a code unit.
#pragma once

#include <cstdint>
#include <string_view>

#include "base/ascii.h"

namespace barq {

// Code units with a meaning of their own in the data.
inline constexpr char16_t kNul = 0x2400;  // U+2401 to U+241F are the other control characters
inline constexpr char16_t kDelete = 0x2421;
inline constexpr char16_t kFnc1 = 0xF100;
inline constexpr char16_t kFnc2 = 0xF101;
inline constexpr char16_t kFnc3 = 0xF102;
inline constexpr char16_t kFnc4 = 0xF103;
inline constexpr char16_t kUseA = 0xF104;  // a subset of Code 128
inline constexpr char16_t kUseB = 0xF105;
inline constexpr char16_t kUseC = 0xF106;
inline constexpr char16_t kMacro05 = 0xF107;
inline constexpr char16_t kMacro06 = 0xF108;
inline constexpr char16_t kEci = 0xF109;
inline constexpr char16_t kAppend = 0xF10A;  // before the symbol's place among several
inline constexpr char16_t kReaderProgramming = 0xF10B;
inline constexpr char16_t kCarrierHeader = 0xF10C;
inline constexpr char16_t kEndOfData = 0xF10D;  // DataBar and composites ignore what follows

// Stands in the text under a symbol for a character that the symbol can't hold.
inline constexpr char16_t kInvalidMark = 0x2666;

// The text up to its terminator; empty for a null pointer.
std::u16string_view DataOf(const char16_t* data);

// "0" to "9" give 0 to 9, everything else -1.
constexpr int isunidigit(char16_t unit) {
  return base::IsDigit(unit) ? unit - u'0' : -1;
}

// a to z become A to Z; nothing else changes.
constexpr char16_t touniupper(char16_t unit) {
  return base::ToUpper(unit);
}

// The value of the leading digits, 0 without any, the largest value when they say more.
uint32_t uni2dw(std::u16string_view text);

// Control characters come as they are or as their pictures U+2400 to U+241F.
constexpr bool IsControl(char16_t unit) {
  return unit < 0x20 || (unit >= kNul && unit <= kNul + 0x1F);
}

// U+F200 to U+F2FF are the bytes 0 to 255, whatever characters those are.
constexpr bool IsRawByte(char16_t unit) {
  return unit >> 8 == 0xF2;
}

}  // namespace barq
