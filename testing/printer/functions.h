// The functions with which a printer calculates, edits texts and reads its clock.
#pragma once

#include <optional>

#include "testing/printer/content.h"

namespace orv::testing {

// How a number is written, as set by the functions that follow it: "[C:0][D:5,2][R:m]".
class NumberFormat {
 public:
  // Applies a function that sets the format. False for any other function.
  bool Take(const ContentPiece& piece);
  // The format for the numbers of a counter, which are as long as its first one.
  NumberFormat AsLongAs(const QString& number) const;

  QString Write(double number) const;
  double Read(QString text) const;

 private:
  QString Padded(const QString& text, qsizetype length) const;

  int FDecimals = -1;  // negative: as many as the number has
  int FDigits = 0;     // least number of digits in front of the point
  QChar FFill;         // fills up short numbers; null for none
  int FBase = 10;
  bool FRounds = false;
};

// The clock's text for a function such as "ISODATE". Nothing when it is no clock function.
std::optional<QString> ReadClock(const QString& function, const QStringList& offsets);
// The result of a function such as "+" or "MOD10". Nothing when it is no such function.
std::optional<QString> Calculate(const QString& function, const QStringList& values,
                                 const NumberFormat& format);

}  // namespace orv::testing
