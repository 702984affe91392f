// The values of script variables, and the conversions of the language. These throw EScriptError.
#pragma once

#include <QDateTime>
#include <QPointer>
#include <QVariant>
#include <memory>
#include <span>
#include <variant>

#include "packages/aux/script_merge/vbscript/script_error.h"

namespace orv::vbs {

struct TEmpty {};
struct TNull {};
// A date, stored as the number of days since 30 December 1899. The fraction is the time of day,
// also for earlier dates.
struct TDate {
  double Days;
};
struct TArray;
// Copies share an array until one of them changes it.
using TArrayPtr = std::shared_ptr<TArray>;
// An object. A null pointer corresponds to Nothing in the script.
using TObject = QPointer<QObject>;

// A value. The types Byte, Integer and Long are all represented by int32_t.
struct TValue
    : std::variant<TEmpty, TNull, bool, int32_t, double, TDate, QString, TArrayPtr, TObject> {
  using variant::variant;

  template <typename T>
  bool Is() const {
    return std::holds_alternative<T>(*this);
  }
  template <typename T>
  const T* As() const {
    return std::get_if<T>(this);
  }
};
using TArguments = std::span<const TValue>;

struct TArray {
  std::vector<int32_t> Sizes;  // the first index changes fastest
  std::vector<TValue> Items;
  int Depth = 1;  // nesting levels of arrays, including this one

  size_t IndexOf(TArguments indices) const;
  // Must be called before `item` is stored `levels` levels below this array. Throws an exception if
  // arrays would be nested too deeply.
  void MakeRoomFor(const TValue& item, int levels = 1);
};

TArrayPtr NewArray(std::vector<int32_t> sizes);
TArrayPtr ArrayOf(std::vector<TValue> items);
const TArray& ToArray(const TValue& value);

// Numbers are read and written with ".", independent of the user's locale.
std::optional<double> ParseNumber(QStringView text);
double ToDouble(const TValue& value);
// Returns the value as an integer. Halves are rounded to the even neighbour.
int32_t ToInt(const TValue& value);
bool ToBool(const TValue& value);
QString ToText(const TValue& value);
// Returns the number as an integer if it is in the valid range, otherwise as a floating-point
// number. Throws an exception for infinity and NaN.
TValue Whole(double number);
TValue Real(double number);
// Throws when a text of that many characters would be too long.
void CheckLength(double characters);

// Reads a date such as "2027-01-31 14:30", or one in the notation of the user's locale. For dates
// in the source code, ParseDateLiteral expects "1/31/2027" in place of the locale's notation.
std::optional<TDate> ParseDate(const QString& text);
std::optional<TDate> ParseDateLiteral(const QString& text);
TDate ToDate(const TValue& value);
TDate DateOf(const QDateTime& time);
// Returns the date and time as UTC, because dates in scripts have no time zone.
QDateTime TimeOf(TDate date);

QVariant ToVariant(const TValue& value);
TValue FromVariant(const QVariant& variant);

}  // namespace orv::vbs
