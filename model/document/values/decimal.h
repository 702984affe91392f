// A number as its decimal digits, of any length. Rounding these gives what a reader expects, where
// rounding a binary real makes 19.98 of 19.99.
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
  // Takes the 15 digits with which a finite double is shown.
  static TDecimal FromReal(double value);
  double ToReal() const;

  // The number rounded to `places` decimals. Negative places round to tens, hundreds and so on.
  TDecimal Rounded(int places, TRounding rounding) const;
  // The number with at least `wholeDigits` digits before the separator and exactly `places` behind
  // it.
  QString Text(int wholeDigits, int places, const QString& separator) const;

 private:
  // The digit that counts 10 to the power of `exponent`.
  char DigitAt(int64_t exponent) const;

  bool FNegative = false;
  // The digits without leading zeros, so none for 0.
  std::string FDigits;
  // The power of ten of the last digit.
  int64_t FExponent = 0;
};

}  // namespace orv
