// Functions that convert values, check their types and handle arrays.
#include "packages/aux/script_merge/vbscript/functions.h"

namespace orv::vbs {
namespace {

using namespace Qt::StringLiterals;

template <typename T>
TValue Is(TArguments a) {
  return a[0].Is<T>();
}

template <typename T>
TValue Narrowed(TArguments a) {
  if (!std::in_range<T>(ToInt(a[0]))) Fail(kOverflow);
  return ToInt(a[0]);
}

// Returns the number and the name that the language has for the value's type.
std::pair<int32_t, const char*> TypeOf(const TValue& value) {
  // The entries have the order of TValue's alternatives.
  constexpr std::pair<int32_t, const char*> kTypes[] = {
      {0, "Empty"}, {1, "Null"},   {11, "Boolean"},     {3, "Long"},  {5, "Double"},
      {7, "Date"},  {8, "String"}, {8204, "Variant()"}, {9, "Object"}};
  if (value.Is<int32_t>() && std::in_range<int16_t>(ToInt(value))) return {2, "Integer"};
  if (value.Is<TObject>() && !*value.As<TObject>()) return {9, "Nothing"};
  return kTypes[value.index()];
}

TValue IsNumeric(TArguments a) {
  if (const auto* const text = a[0].As<QString>()) return ParseNumber(*text).has_value();
  return a[0].Is<int32_t>() || a[0].Is<double>() || a[0].Is<bool>() || a[0].Is<TEmpty>();
}

TValue UBound(TArguments a) {
  const std::vector<int32_t>& sizes = ToArray(a[0]).Sizes;
  const int32_t dimension = IntOr(a, 1, 1);
  if (dimension < 1 || dimension > std::ssize(sizes)) Fail(kSubscriptOutOfRange);
  return sizes[dimension - 1] - 1;
}

// clang-format off
constexpr TFunction kFunctions[] = {
    {u"cbool", 1, 1, [](TArguments a) -> TValue { return ToBool(a[0]); }},
    {u"cbyte", 1, 1, Narrowed<uint8_t>},
    {u"cint", 1, 1, Narrowed<int16_t>},
    {u"clng", 1, 1, Narrowed<int32_t>},
    {u"csng", 1, 1, [](TArguments a) -> TValue {
       return QString::number(ToDouble(a[0]), 'g', 7).toDouble(); }},
    {u"cdbl", 1, 1, [](TArguments a) -> TValue { return ToDouble(a[0]); }},
    {u"cdate", 1, 1, [](TArguments a) -> TValue { return ToDate(a[0]); }},
    {u"cstr", 1, 1, [](TArguments a) -> TValue { return ToText(a[0]); }},
    {u"isarray", 1, 1, Is<TArrayPtr>},
    {u"isempty", 1, 1, Is<TEmpty>},
    {u"isnull", 1, 1, Is<TNull>},
    {u"isobject", 1, 1, Is<TObject>},
    {u"isnumeric", 1, 1, IsNumeric},
    {u"isdate", 1, 1, [](TArguments a) -> TValue {
       return a[0].Is<TDate>() || (a[0].Is<QString>() && ParseDate(ToText(a[0]))); }},
    {u"typename", 1, 1, [](TArguments a) -> TValue { return QString::fromLatin1(TypeOf(a[0]).second); }},
    {u"vartype", 1, 1, [](TArguments a) -> TValue { return TypeOf(a[0]).first; }},
    {u"array", 0, SIZE_MAX, [](TArguments a) -> TValue { return ArrayOf({a.begin(), a.end()}); }},
    {u"lbound", 1, 2, [](TArguments a) -> TValue { return UBound(a), 0; }},
    {u"ubound", 1, 2, UBound},
    // Scripts cannot create objects. They can only use those that were published to them.
    {u"createobject", 1, 2, [](TArguments a) -> TValue { Fail(kCannotCreateObject, ToText(a[0])); }},
    {u"getobject", 0, 2, [](TArguments) -> TValue { Fail(kCannotCreateObject); }},
};
// clang-format on

}  // namespace

std::span<const TFunction> TypeFunctions() {
  return kFunctions;
}

}  // namespace orv::vbs
