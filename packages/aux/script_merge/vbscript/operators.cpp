#include "packages/aux/script_merge/vbscript/operators.h"

#include <cmath>

namespace orv::vbs {
namespace {

bool AnyNull(const TValue& a, const TValue& b) {
  return a.Is<TNull>() || b.Is<TNull>();
}

bool IsWhole(const TValue& value) {
  return value.Is<int32_t>() || value.Is<bool>() || value.Is<TEmpty>();
}

bool IsText(const TValue& value) {
  return value.Is<QString>() || value.Is<TEmpty>();
}

// Calculates with two numbers. The result of whole numbers is a whole number, unless it is too
// large.
template <typename Operation>
TValue Calculate(const TValue& a, const TValue& b) {
  if (AnyNull(a, b)) return TNull();
  const double result = Operation()(ToDouble(a), ToDouble(b));
  return IsWhole(a) && IsWhole(b) ? Whole(result) : Real(result);
}

TValue Join(const TValue& a, const TValue& b) {
  if (a.Is<TNull>() && b.Is<TNull>()) return TNull();
  const QString left = a.Is<TNull>() ? QString() : ToText(a);
  const QString right = b.Is<TNull>() ? QString() : ToText(b);
  CheckLength(static_cast<double>(left.size() + right.size()));
  return left + right;
}

TValue Subtract(const TValue& a, const TValue& b) {
  const TValue difference = Calculate<std::minus<>>(a, b);
  return a.Is<TDate>() != b.Is<TDate>() && !AnyNull(a, b) ? ToDate(difference) : difference;
}

TValue Divide(const TValue& a, const TValue& b) {
  if (AnyNull(a, b)) return TNull();
  if (ToDouble(b) == 0) Fail(ToDouble(a) == 0 ? kOverflow : kDivisionByZero);
  return Real(ToDouble(a) / ToDouble(b));
}

template <typename Operation>
TValue DivideWhole(const TValue& a, const TValue& b) {
  if (AnyNull(a, b)) return TNull();
  const int64_t divisor = ToInt(b);
  if (divisor == 0) Fail(kDivisionByZero);
  return Whole(static_cast<double>(Operation()(ToInt(a), divisor)));
}

TValue Power(const TValue& a, const TValue& b) {
  return AnyNull(a, b) ? TNull() : Real(std::pow(ToDouble(a), ToDouble(b)));
}

// Compares two values. If only one of them is a text, it is converted to a number or date. A text
// that cannot be converted is greater than any number.
std::partial_ordering Order(const TValue& a, const TValue& b) {
  if (IsText(a) && IsText(b)) return ToText(a).compare(ToText(b)) <=> 0;
  if (b.Is<QString>()) return 0 <=> Order(b, a);
  const QString* const text = a.As<QString>();
  if (!text) return ToDouble(a) <=> ToDouble(b);
  if (const auto date = b.Is<TDate>() ? ParseDate(*text) : std::nullopt)
    return date->Days <=> ToDouble(b);
  return ParseNumber(*text).value_or(INFINITY) <=> ToDouble(b);
}

template <bool (*fits)(std::partial_ordering)>
TValue Compare(const TValue& a, const TValue& b) {
  if (AnyNull(a, b)) return TNull();
  return fits(Order(a, b));
}

TValue Is(const TValue& a, const TValue& b) {
  if (!a.Is<TObject>() || !b.Is<TObject>()) Fail(kObjectRequired);
  return *a.As<TObject>() == *b.As<TObject>();
}

// Combines the bits of two numbers. If one operand is Null, the result is Null, too, unless every
// possible value would lead to the same result.
template <int32_t (*operation)(int32_t, int32_t)>
TValue Logical(const TValue& a, const TValue& b) {
  const auto with = [&](int32_t unknown) {
    return operation(a.Is<TNull>() ? unknown : ToInt(a), b.Is<TNull>() ? unknown : ToInt(b));
  };
  const int32_t bits = with(0);
  if (AnyNull(a, b) && (bits != with(-1) || (a.Is<TNull>() && b.Is<TNull>()))) return TNull();
  const auto isTruth = [](const TValue& value) { return value.Is<bool>() || value.Is<TNull>(); };
  return isTruth(a) && isTruth(b) ? TValue(bits != 0) : TValue(bits);
}

// clang-format off
int32_t BitImp(int32_t a, int32_t b) { return ~a | b; }
int32_t BitEqv(int32_t a, int32_t b) { return ~(a ^ b); }
int32_t BitXor(int32_t a, int32_t b) { return a ^ b; }
int32_t BitOr(int32_t a, int32_t b) { return a | b; }
int32_t BitAnd(int32_t a, int32_t b) { return a & b; }
// clang-format on

constexpr struct {
  TPrecedence Precedence;
  QStringView Name;
  TOperator Apply;
} kOperators[] = {
    {TPrecedence::Imp, u"imp", Logical<BitImp>},
    {TPrecedence::Eqv, u"eqv", Logical<BitEqv>},
    {TPrecedence::Xor, u"xor", Logical<BitXor>},
    {TPrecedence::Or, u"or", Logical<BitOr>},
    {TPrecedence::And, u"and", Logical<BitAnd>},
    {TPrecedence::Comparison, u"=", Equals},
    {TPrecedence::Comparison, u"<>", Compare<std::is_neq>},
    {TPrecedence::Comparison, u"<", Compare<std::is_lt>},
    {TPrecedence::Comparison, u"<=", Compare<std::is_lteq>},
    {TPrecedence::Comparison, u">", Compare<std::is_gt>},
    {TPrecedence::Comparison, u">=", Compare<std::is_gteq>},
    {TPrecedence::Comparison, u"is", Is},
    {TPrecedence::Join, u"&", Join},
    {TPrecedence::Sum, u"+", Add},
    {TPrecedence::Sum, u"-", Subtract},
    {TPrecedence::Mod, u"mod", DivideWhole<std::modulus<int64_t>>},
    {TPrecedence::WholeQuotient, u"\\", DivideWhole<std::divides<int64_t>>},
    {TPrecedence::Product, u"*", Calculate<std::multiplies<>>},
    {TPrecedence::Product, u"/", Divide},
    {TPrecedence::Power, u"^", Power},
};

}  // namespace

TOperator FindOperator(TPrecedence precedence, const QString& name) {
  for (const auto& known : kOperators)
    if (known.Precedence == precedence && known.Name == name) return known.Apply;
  return nullptr;
}

TValue Add(const TValue& a, const TValue& b) {
  if (IsText(a) && IsText(b) && (a.Is<QString>() || b.Is<QString>())) return Join(a, b);
  const TValue sum = Calculate<std::plus<>>(a, b);
  return (a.Is<TDate>() || b.Is<TDate>()) && !AnyNull(a, b) ? ToDate(sum) : sum;
}

TValue Equals(const TValue& a, const TValue& b) {
  return Compare<std::is_eq>(a, b);
}

TValue Negative(const TValue& a) {
  return Calculate<std::minus<>>(0, a);
}

TValue Not(const TValue& a) {
  return Logical<BitXor>(a, true);
}

}  // namespace orv::vbs
