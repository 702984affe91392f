// Files such as CSV know no types, so their numbers and dates are texts. These compare as what they
// are, whatever country wrote them:
//
//   const TTextOrder* const order = finder.Order();
//   order->Compare("9,99", "12.50") < 0
#pragma once

#include <QHash>
#include <QString>
#include <compare>
#include <optional>
#include <span>
#include <string_view>

#include "zelcore02_export.h"

namespace orv {

// How a column writes what could be read in two ways, such as "1,234" and "3/4/31".
struct TTextNotation {
  bool HasDecimalComma = false;
  bool HasMonthFirst = false;
};

// A number or a date that was read from a text, without the rounding of a real.
struct TTextValue {
  enum class TKind : uint8_t { Number, Date };

  TKind Kind = TKind::Number;
  int64_t Whole = 0;     // of a date, its digits as yyyyMMdd
  int64_t Fraction = 0;  // in units of 10^-18; of a date, the seconds

  auto operator<=>(const TTextValue&) const = default;
};

// The number or date that a text stands for; nothing when it is neither.
ZELCORE02_EXPORT std::optional<TTextValue> ValueInText(std::string_view text,
                                                       const TTextNotation& notation);

struct TTextOrder {
  TTextNotation Notation;
  // The column has texts that write one value in two ways, such as 7 and 007. Those can be two
  // articles, so only the same text is equal.
  bool IsExact = false;

  // For sorting. Other texts, such as "n/a", come before numbers and dates, so that "more than 5"
  // leaves them out. The case of A to Z does not count.
  ZELCORE02_EXPORT int Compare(std::string_view a, std::string_view b) const;
  // For filters. A number is neither less nor more than a text that is none. `textCase` is for two
  // texts of which neither is a number or a date.
  ZELCORE02_EXPORT std::partial_ordering Relation(const QString& a, const QString& b,
                                                  Qt::CaseSensitivity textCase) const;
};

// All text orders that a column can have. They live as long as the program.
ZELCORE02_EXPORT std::span<const TTextOrder> TextOrders();

// Finds the order for a column whose texts are added one after the other.
class ZELCORE02_EXPORT TTextOrderFinder {
 public:
  // The `usual` notation is assumed when no text tells which one the column has.
  explicit TTextOrderFinder(const TTextNotation& usual) : FUsual(usual) {}

  void Add(std::string_view text);
  // The order of the column; null when none of its texts is a number or a date.
  const TTextOrder* Order() const;

 private:
  TTextNotation FUsual;
  int FDecimalCommas = 0;  // decimal commas less decimal points
  int FMonthsFirst = 0;    // dates with the month first less those with the day first
  bool FIsExact = false;
  // The hash of the text that each value had first.
  QHash<std::pair<qint64, qint64>, size_t> FWritten;
};

}  // namespace orv
