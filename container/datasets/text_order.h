// Compares the texts of files such as CSV, which have no types for their numbers and dates. Texts
// that contain numbers or dates are compared by value, in the notation of any country:
//
//   const TTextOrder& order = finder.Order(usualNotation);
//   order.Compare("9,99", "12.50") < 0
#pragma once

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
  // Whether the column contains numbers with decimals, so that half of its number 5 is 2.5.
  bool HasDecimals = false;

  // Compares two texts for sorting. Texts that are not values, such as "n/a", are before numbers
  // and dates. Two ways to write a value are different, because 10.1 and 10.10 may be two articles.
  // Letter case is ignored for A to Z.
  ZELCORE02_EXPORT int Compare(std::string_view a, std::string_view b) const;
  // Compares two texts by their value alone, for filters with "<" and the like. Two texts of
  // different kinds (number, date, other text) are unordered. `textCase` is only used if neither
  // text is a number or a date.
  ZELCORE02_EXPORT std::partial_ordering Relation(const QString& a, const QString& b,
                                                  Qt::CaseSensitivity textCase) const;
};

// All text orders that a column can have. They live as long as the program.
ZELCORE02_EXPORT std::span<const TTextOrder> TextOrders();

// Determines the order of a column from its texts, which are added one after another.
class ZELCORE02_EXPORT TTextOrderFinder {
 public:
  void Add(std::string_view text);
  // Adds the notation of another column, to find that of a whole file.
  void Add(const TTextOrderFinder& column);
  // Whether one of the texts is a number or a date.
  bool HasValues() const { return FHasValues; }
  // The `usual` notation is used if the texts do not show which one they have.
  const TTextOrder& Order(const TTextNotation& usual) const;

 private:
  bool FHasValues = false;
  bool FHasDecimals = false;
  int FDecimalCommas = 0;  // decimal commas less decimal points
  int FMonthsFirst = 0;    // number of dates with the month first, minus those with the day first
};

}  // namespace orv
