// Compares the texts of files such as CSV, which have no types for their numbers and dates. Texts
// that contain numbers or dates are compared by value, in the notation of any country:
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

// The notation of a column's values, which decides between two possible meanings of texts such as
// "1,234" and "3/4/31".
struct TTextNotation {
  bool HasDecimalComma = false;
  bool HasMonthFirst = false;
};

// A number or a date that was read from a text. It is exact, unlike a floating-point value.
struct TTextValue {
  enum class TKind : uint8_t { Number, Date };

  TKind Kind = TKind::Number;
  int64_t Whole = 0;     // the whole part; for a date, the digits yyyyMMdd
  int64_t Fraction = 0;  // in units of 10^-18; for a date, contains the seconds

  auto operator<=>(const TTextValue&) const = default;
};

// Returns the number or date in a text, or std::nullopt if it contains neither.
ZELCORE02_EXPORT std::optional<TTextValue> ValueInText(std::string_view text,
                                                       const TTextNotation& notation);

struct TTextOrder {
  TTextNotation Notation;
  // Whether the column contains different texts for the same value, such as 7 and 007. They may be
  // two different articles, so only identical texts are equal.
  bool IsExact = false;

  // Compares two texts for sorting. Texts that are not values, such as "n/a", are before numbers
  // and dates, so that "more than 5" excludes them. Letter case is ignored for A to Z.
  ZELCORE02_EXPORT int Compare(std::string_view a, std::string_view b) const;
  // For filters. Two texts of different kinds (number, date, other text) are unordered. `textCase`
  // is only used if neither text is a number or a date.
  ZELCORE02_EXPORT std::partial_ordering Relation(const QString& a, const QString& b,
                                                  Qt::CaseSensitivity textCase) const;
};

// All text orders that a column can have. They live as long as the program.
ZELCORE02_EXPORT std::span<const TTextOrder> TextOrders();

// Determines the order of a column from its texts, which are added one after another.
class ZELCORE02_EXPORT TTextOrderFinder {
 public:
  // The `usual` notation is used if the column's texts do not show which one they have.
  explicit TTextOrderFinder(const TTextNotation& usual) : FUsual(usual) {}

  void Add(std::string_view text);
  // Returns the order of the column, or null if none of its texts is a number or a date.
  const TTextOrder* Order() const;

 private:
  TTextNotation FUsual;
  int FDecimalCommas = 0;  // decimal commas less decimal points
  int FMonthsFirst = 0;    // number of dates with the month first, minus those with the day first
  bool FIsExact = false;
  // The hash of the first text that was found for each value.
  QHash<std::pair<qint64, qint64>, size_t> FWritten;
};

}  // namespace orv
