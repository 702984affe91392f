// Classifies the code units of the text that the caller passes to an encoder.
#pragma once

#include <cstdint>
#include <string_view>

#include "base/ascii.h"

namespace barq {

// Code units with a special meaning in the data.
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
inline constexpr char16_t kAppend = 0xF10A;  // the symbol's position and the symbol count follow
inline constexpr char16_t kReaderProgramming = 0xF10B;
inline constexpr char16_t kCarrierHeader = 0xF10C;
inline constexpr char16_t kEndOfData = 0xF10D;  // DataBar and composites ignore what follows

// Replaces unsupported characters in the readable text below a symbol.
inline constexpr char16_t kInvalidMark = 0x2666;

// The text up to its terminator; empty for a null pointer.
std::u16string_view DataOf(const char16_t* data);

// Returns the value of a digit from "0" to "9", or -1 for other characters.
constexpr int isunidigit(char16_t unit) {
  return base::IsDigit(unit) ? unit - u'0' : -1;
}

// Converts a to z to capital letters, and no other characters.
constexpr char16_t touniupper(char16_t unit) {
  return base::ToUpper(unit);
}

// The value of the leading digits: 0 if there are none, the largest uint32_t if it would overflow.
uint32_t uni2dw(std::u16string_view text);

// Returns whether the character is a control character, or a picture of one (U+2400 to U+241F).
constexpr bool IsControl(char16_t unit) {
  return unit < 0x20 || (unit >= kNul && unit <= kNul + 0x1F);
}

// Returns whether the character stands for a byte. U+F200 to U+F2FF are the bytes 0 to 255,
// independent of the character set.
constexpr bool IsRawByte(char16_t unit) {
  return unit >> 8 == 0xF2;
}

}  // namespace barq
