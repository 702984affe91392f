// A number of any length, stored as its decimal digits. Rounding it has the expected result. In
// contrast, rounding a binary floating-point number can turn 19.99 into 19.98.
#pragma once

#include <QString>
#include <optional>
#include <string>

namespace orv {

class TDecimal {
 public:
  enum class TRounding { Down, HalfAwayFromZero };  // down is toward minus infinity

  // Reads an optional sign and digits with at most one "." among them.
  static std::optional<TDecimal> Parse(QStringView text);
  // Returns the 15 digits with which a finite double is displayed.
  static TDecimal FromReal(double value);
  double ToReal() const;

  // The number rounded to `places` decimals. Negative places round to tens, hundreds and so on.
  TDecimal Rounded(int places, TRounding rounding) const;
  // The number with at least `wholeDigits` digits before the separator and exactly `places` behind
  // it.
  QString Text(int wholeDigits, int places, const QString& separator) const;

 private:
  // Returns the digit for 10 to the power of `exponent`.
  char DigitAt(int64_t exponent) const;

  bool FNegative = false;
  // The digits without leading zeros. The number 0 has no digits.
  std::string FDigits;
  // The power of ten of the last digit.
  int64_t FExponent = 0;
};

}  // namespace orv
