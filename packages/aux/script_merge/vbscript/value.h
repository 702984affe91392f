// What a variable of a script holds, and the language's conversions. Those throw EScriptError.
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
// A date as the days since 30 December 1899. The fraction is the time of day, also before that
// date.
struct TDate {
  double Days;
};
struct TArray;
// Copies share an array until one of them changes it.
using TArrayPtr = std::shared_ptr<TArray>;
// A null pointer stands for the script's Nothing.
using TObject = QPointer<QObject>;

// One type of whole numbers stands for Byte, Integer and Long.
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
  int Depth = 1;  // of arrays in arrays

  size_t IndexOf(TArguments indices) const;
  // To be called before `item` is stored that many levels deep in this array. Throws when arrays
  // would nest too deep.
  void MakeRoomFor(const TValue& item, int levels = 1);
};

TArrayPtr NewArray(std::vector<int32_t> sizes);
TArrayPtr ArrayOf(std::vector<TValue> items);
const TArray& ToArray(const TValue& value);

// Numbers are read and written with ".", whatever the user's locale.
std::optional<double> ParseNumber(QStringView text);
double ToDouble(const TValue& value);
// The value as a whole number; halves go to the even neighbour.
int32_t ToInt(const TValue& value);
bool ToBool(const TValue& value);
QString ToText(const TValue& value);
// The number as a whole one if it fits, else as a real one. Throws for infinity and NaN.
TValue Whole(double number);
TValue Real(double number);
// Throws when a text of that many characters would be too long.
void CheckLength(double characters);

// Reads a date such as "2027-01-31 14:30", or with the day in the user's notation.
// ParseDateLiteral, for dates in a script's own text, expects "1/31/2027" instead of the latter.
std::optional<TDate> ParseDate(const QString& text);
std::optional<TDate> ParseDateLiteral(const QString& text);
TDate ToDate(const TValue& value);
TDate DateOf(const QDateTime& time);
// The date and time as UTC, since a script's dates have no time zone.
QDateTime TimeOf(TDate date);

QVariant ToVariant(const TValue& value);
TValue FromVariant(const QVariant& variant);

}  // namespace orv::vbs
