// The small rules that barcodes apply to their lengths, their angles and their data.
#pragma once

#include <QString>
#include <cmath>

#include "drawing/geometry/rounding.h"

namespace orv {

// Rounds to that many decimals. Halves are rounded away from zero.
inline float RoundToDecimals(double value, int decimals) {
  const double unit = std::pow(10.0, decimals);
  return static_cast<float>(std::round(value * unit) / unit);
}

// The nearest number of quarter turns, 0 to 3.
inline int QuarterTurns(double degrees) {
  return (RoundToEven(degrees / 90) % 4 + 4) % 4;
}

// The text without the blanks and control characters at both ends.
inline QString TrimmedData(QStringView text) {
  while (!text.isEmpty() && text.front() <= u' ') text = text.sliced(1);
  while (!text.isEmpty() && text.back() <= u' ') text.chop(1);
  return text.toString();
}

// The first 13 digits of a GTIN-14. The barcode adds the check digit itself, so a typed one is
// dropped.
inline QString WithoutGtinCheckDigit(const QString& text) {
  return text.left(13);
}

}  // namespace orv
