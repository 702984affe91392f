// Operations that choose between two values.
#include <compare>

#include "model/document/operations/computations.h"
#include "model/document/values/value_text.h"

namespace orv::computations {
namespace {

// The comparisons by the number of the operator: = < <= > >=
constexpr bool (*kOperators[])(std::partial_ordering) = {std::is_eq, std::is_lt, std::is_lteq,
                                                         std::is_gt, std::is_gteq};

}  // namespace

// Texts can only be compared for equality. Every comparison of a number with a text is false.
bool IfElseHolds(const QString& left, const QString& comparison, const QString& right) {
  // An operator that was never chosen is stored as an empty text.
  const auto number =
      static_cast<size_t>(comparison.isEmpty() ? 0 : ParseWhole(comparison).value_or(-1));
  if (number >= std::size(kOperators)) return false;
  const auto test = kOperators[number];
  const auto leftWhole = ParseWhole(left);
  const auto rightWhole = ParseWhole(right);
  if (leftWhole && rightWhole) return test(*leftWhole <=> *rightWhole);
  const auto leftReal = leftWhole ? static_cast<double>(*leftWhole) : RealOf(left);
  if (!leftReal) return number == 0 && left == right;
  const auto rightReal = RealOf(right);
  return rightReal && test(*leftReal <=> *rightReal);
}

void IfEqual(QString& result, QVariantList& arguments) {
  if (arguments.size() < 3) return;
  const bool isEqual = arguments[0] == arguments[1] || result == ValueText(arguments[1]);
  result = ValueText(isEqual ? arguments[2] : arguments.value(3, arguments[0]));
}

void IfElse(QString& result, QVariantList& arguments) {
  if (arguments.size() < 4) return;
  const bool holds = IfElseHolds(result, ValueText(arguments[1]), ValueText(arguments[2]));
  result = ValueText(holds ? arguments[3] : arguments.value(4, arguments[0]));
}

}  // namespace orv::computations
