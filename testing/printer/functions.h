// The printer functions that calculate, edit texts and read the clock.
#pragma once

#include <optional>

#include "testing/printer/content.h"

namespace orv::testing {

// The format of a number, which the functions after it define: "[C:0][D:5,2][R:m]".
class NumberFormat {
 public:
  // Applies a function that sets the format. Returns false for any other function.
  bool Take(const ContentPiece& piece);
  // Returns this format with the length of `number`, because all numbers of a counter are as long
  // as its first one.
  NumberFormat AsLongAs(const QString& number) const;

  QString Write(double number) const;
  double Read(QString text) const;

 private:
  QString Padded(const QString& text, qsizetype length) const;

  int FDecimals = -1;  // negative: keep the number's own decimals
  int FDigits = 0;     // minimum number of digits before the decimal point
  QChar FFill;         // pads short numbers; null for no padding
  int FBase = 10;
  bool FRounds = false;
};

// Returns the date or time for a clock function such as "ISODATE", and std::nullopt for other
// functions.
std::optional<QString> ReadClock(const QString& function, const QStringList& offsets);
// Returns the result of a function such as "+" or "MOD10", and std::nullopt for unknown functions.
std::optional<QString> Calculate(const QString& function, const QStringList& values,
                                 const NumberFormat& format);

}  // namespace orv::testing
