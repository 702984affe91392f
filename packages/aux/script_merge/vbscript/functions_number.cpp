#include <QLocale>
#include <QRandomGenerator>
#include <cmath>

#include "packages/aux/script_merge/vbscript/functions.h"
#include "packages/aux/script_merge/vbscript/operators.h"

namespace orv::vbs {
namespace {

template <double (*function)(double)>
TValue OfReal(TArguments a) {
  return Real(function(ToDouble(a[0])));
}

template <double (*function)(double)>
TValue ToWhole(TArguments a) {
  const TValue whole = Whole(function(ToDouble(a[0])));
  return a[0].Is<TDate>() ? ToDate(whole) : whole;
}

int Decimals(TArguments a, int fallback) {
  constexpr int kMost = 15;
  const int decimals = IntOr(a, 1, fallback);
  if (decimals < -1) Fail(kInvalidArgument);
  return decimals < 0 ? fallback : std::min(decimals, kMost);
}

TValue Round(TArguments a) {
  const double scale = std::pow(10, Decimals(a, 0));
  const double rounded = std::nearbyint(ToDouble(a[0]) * scale) / scale;
  return scale == 1 ? Whole(rounded) : Real(rounded);
}

TValue Log(TArguments a) {
  if (ToDouble(a[0]) <= 0) Fail(kInvalidArgument);
  return std::log(ToDouble(a[0]));
}

// Formats the number in the user's locale, which is the purpose of this function.
TValue FormatNumber(TArguments a) {
  QLocale locale;
  locale.setNumberOptions(IntOr(a, 4, -2) == 0 ? QLocale::OmitGroupSeparator
                                               : QLocale::DefaultNumberOptions);
  const double number = ToDouble(a[0]);
  QString text = locale.toString(std::abs(number), 'f', Decimals(a, 2));
  if (IntOr(a, 2, -2) == 0 && text.size() > 1 && text.startsWith(u'0')) text.remove(0, 1);
  if (number >= 0) return text;
  return IntOr(a, 3, 0) == -1 ? u'(' + text + u')' : locale.negativeSign() + text;
}

template <int base>
TValue Digits(TArguments a) {
  const int32_t number = ToInt(a[0]);
  const bool isShort = number < 0 && number >= INT16_MIN;
  return QString::number(isShort ? static_cast<uint16_t>(number) : static_cast<uint32_t>(number),
                         base)
      .toUpper();
}

TValue RGB(TArguments a) {
  const auto part = [&](size_t index) {
    if (ToInt(a[index]) < 0) Fail(kInvalidArgument);
    return std::min(ToInt(a[index]), 255) << 8 * index;
  };
  return part(0) | part(1) | part(2);
}

// clang-format off
constexpr TFunction kFunctions[] = {
    {u"abs", 1, 1, [](TArguments a) { return ToDouble(a[0]) < 0 ? Negative(a[0]) : Add(0, a[0]); },
     kPassesNull},
    {u"sgn", 1, 1, [](TArguments a) -> TValue { return (ToDouble(a[0]) > 0) - (ToDouble(a[0]) < 0); }},
    {u"int", 1, 1, ToWhole<std::floor>, kPassesNull},
    {u"fix", 1, 1, ToWhole<std::trunc>, kPassesNull},
    {u"round", 1, 2, Round, kPassesNull},
    {u"sqr", 1, 1, OfReal<std::sqrt>},
    {u"exp", 1, 1, OfReal<std::exp>},
    {u"log", 1, 1, Log},
    {u"sin", 1, 1, OfReal<std::sin>},
    {u"cos", 1, 1, OfReal<std::cos>},
    {u"tan", 1, 1, OfReal<std::tan>},
    {u"atn", 1, 1, OfReal<std::atan>},
    // The random generator is always seeded, so Randomize does nothing.
    {u"rnd", 0, 1, [](TArguments) -> TValue { return QRandomGenerator::global()->generateDouble(); }},
    {u"randomize", 0, 1, [](TArguments) { return TValue(); }},
    {u"formatnumber", 1, 5, FormatNumber},
    {u"hex", 1, 1, Digits<16>, kPassesNull},
    {u"oct", 1, 1, Digits<8>, kPassesNull},
    {u"rgb", 3, 3, RGB},
};
// clang-format on

}  // namespace

std::span<const TFunction> NumberFunctions() {
  return kFunctions;
}

}  // namespace orv::vbs
