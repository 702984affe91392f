// What a printer can calculate.
#pragma once

#include <optional>

#include "testing/printer/content.h"

namespace orv::testing {

// How a number is written. The functions behind it tell: "[C:0][D:5,2][R:m]".
class NumberFormat {
 public:
  // False for a function that tells something else.
  bool Take(const ContentPiece& piece);
  // For the number of a counter, which keeps the length of the first one.
  NumberFormat AsLongAs(const QString& number) const;

  QString Write(double number) const;
  double Read(QString text) const;

 private:
  QString Padded(const QString& text, qsizetype length) const;

  int FDecimals = -1;  // as many as it has
  int FDigits = 0;     // in front of the point
  QChar FFill;         // null for none
  int FBase = 10;
  bool FRounds = false;
};

// Nothing for a name that is no function of this kind.
std::optional<QString> ReadClock(const QString& function, const QStringList& offsets);
std::optional<QString> Calculate(const QString& function, const QStringList& values,
                                 const NumberFormat& format);

}  // namespace orv::testing
