// Arithmetic operations and check digits.
#include <cmath>

#include "common/text/check_digits.h"
#include "model/document/operations/computations.h"
#include "model/document/operations/formula_helper.h"
#include "model/document/values/decimal.h"
#include "model/document/values/value_text.h"

namespace orv::computations {
namespace {

constexpr int64_t kFarthestRounding = 20;

// Combines the result with each further argument. Skips arguments that are no numbers, or that
// would make the result infinite or NaN.
void Fold(double& result, const QVariantList& arguments, auto combine) {
  for (qsizetype i = 1; i < arguments.size(); ++i) {
    const std::optional<double> operand = RealOf(arguments[i]);
    const double next = operand ? combine(result, *operand) : result;
    // Adding 0 turns -0 into 0.
    if (std::isfinite(next)) result = next + 0.0;
  }
}

qsizetype SumOfPositions(QStringView text, QStringView alphabet) {
  qsizetype sum = 0;
  for (const QChar character : text) sum += std::max<qsizetype>(alphabet.indexOf(character), 0);
  return sum;
}

}  // namespace

void Addition(double& result, QVariantList& arguments) {
  Fold(result, arguments, std::plus());
}

void Subtraction(double& result, QVariantList& arguments) {
  Fold(result, arguments, std::minus());
}

void Division(double& result, QVariantList& arguments) {
  Fold(result, arguments, std::divides());
}

void Multiplication(double& result, QVariantList& arguments) {
  Fold(result, arguments, std::multiplies());
}

void Modulo(double& result, QVariantList& arguments) {
  Fold(result, arguments, [](double a, double b) { return std::fmod(std::rint(a), std::rint(b)); });
}

void Round(double& result, QVariantList& arguments) {
  const auto position = NearestWholeOf(arguments.value(1));
  if (!position) return;
  const auto places =
      static_cast<int>(-std::clamp(*position, -kFarthestRounding, kFarthestRounding));
  result =
      TDecimal::FromReal(result).Rounded(places, TDecimal::TRounding::HalfAwayFromZero).ToReal();
}

void Modulo10(qlonglong& result, QVariantList& arguments) {
  result = TzelFormulaHelper::Mod10(ValueText(arguments.value(0)));
}

void Modulo11(qlonglong& result, QVariantList& arguments) {
  qlonglong sum = 0;
  qlonglong weight = 0;
  for (const QChar character : ValueText(arguments.value(0)))
    sum += ++weight * (character.unicode() - u'0');
  result = sum % 11 == 10 ? 0 : sum % 11;
}

void Modulo16(QString& result, QVariantList&) {
  constexpr QStringView kAlphabet = u"0123456789-$:/.+ABCD";
  result = kAlphabet[16 - SumOfPositions(result, kAlphabet) % 16];
}

void Modulo36(QString& result, QVariantList&) {
  constexpr QStringView kAlphabet = u"0123456789ABCDEFGHIJKLMNOPQRSTUVWXYZ";
  result = kAlphabet[SumOfPositions(result, kAlphabet) % kAlphabet.size()];
}

void Modulo43(QString& result, QVariantList&) {
  result = TzelUtils::Modulo43(result);
}

}  // namespace orv::computations
