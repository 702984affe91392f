// The value of a digit in a number system with up to 16 digits.
#pragma once

#include <QChar>

#include "base/ascii.h"

namespace orv::TzelUtils {

inline constexpr unsigned kNoDigit = 255;  // above every radix

constexpr unsigned DigitValue(QChar digit) {
  const char16_t code = digit.unicode();
  if (base::IsDigit(code)) return code - u'0';
  const char16_t lower = code | 0x20;
  return lower >= u'a' && lower <= u'f' ? lower - u'a' + 10 : kNoDigit;
}

}  // namespace orv::TzelUtils
