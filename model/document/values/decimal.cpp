#include "model/document/values/decimal.h"

#include "base/ascii.h"
#include "base/number_text.h"

namespace orv {
namespace {

constexpr int kRealDigits = 15;

void Increment(std::string& digits) {
  for (auto digit = digits.rbegin(); digit != digits.rend(); ++digit) {
    if (++*digit <= '9') return;
    *digit = '0';
  }
  digits.insert(digits.begin(), '1');
}

}  // namespace

std::optional<TDecimal> TDecimal::Parse(QStringView text) {
  TDecimal number;
  number.FNegative = text.startsWith(u'-');
  if (number.FNegative || text.startsWith(u'+')) text = text.sliced(1);
  bool hasPoint = false;
  bool hasDigit = false;
  for (const QChar character : text) {
    if (character == u'.' && !hasPoint) {
      hasPoint = true;
      continue;
    }
    if (!base::IsDigit(character.unicode())) return std::nullopt;
    hasDigit = true;
    if (character != u'0' || !number.FDigits.empty()) number.FDigits += character.toLatin1();
    if (hasPoint) --number.FExponent;
  }
  return hasDigit ? std::optional(number) : std::nullopt;
}

TDecimal TDecimal::FromReal(double value) {
  const QStringList parts = QString::number(value, 'e', kRealDigits - 1).split(u'e');
  TDecimal number = Parse(parts.front()).value_or(TDecimal());
  number.FExponent += parts.back().toInt();
  return number;
}

double TDecimal::ToReal() const {
  if (FDigits.empty()) return 0;
  const double size = base::ParseReal(FDigits + 'E' + std::to_string(FExponent)).value_or(0);
  return FNegative ? -size : size;
}

char TDecimal::DigitAt(int64_t exponent) const {
  const int64_t fromEnd = exponent - FExponent;
  return fromEnd >= 0 && fromEnd < std::ssize(FDigits) ? FDigits.rbegin()[fromEnd] : '0';
}

TDecimal TDecimal::Rounded(int places, TRounding rounding) const {
  const int64_t exponent = -int64_t{places};
  if (exponent <= FExponent) return *this;
  const auto kept = std::max<int64_t>(std::ssize(FDigits) - (exponent - FExponent), 0);
  const bool grows = rounding == TRounding::Down
                         ? FNegative && FDigits.find_first_not_of('0', kept) != std::string::npos
                         : DigitAt(exponent - 1) >= '5';
  TDecimal result = *this;
  result.FDigits.resize(kept);
  result.FExponent = exponent;
  if (grows) Increment(result.FDigits);
  return result;
}

QString TDecimal::Text(int wholeDigits, int places, const QString& separator) const {
  QString text;
  if (FNegative && !FDigits.empty()) text += u'-';
  const int64_t first = std::max<int64_t>(std::ssize(FDigits) + FExponent, wholeDigits) - 1;
  for (int64_t exponent = std::max<int64_t>(first, -1); exponent >= -places; --exponent) {
    if (exponent == -1) text += separator;
    text += QLatin1Char(DigitAt(exponent));
  }
  return text;
}

}  // namespace orv
