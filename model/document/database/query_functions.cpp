#include "model/document/database/query_functions.h"

#include <sqlite3.h>

#include <algorithm>
#include <array>
#include <cmath>
#include <span>

#include "base/ascii.h"
#include "container/datasets/text_order.h"
#include "model/document/database/sqlite_backend.h"
#include "model/document/values/value_text.h"

namespace orv {

using namespace Qt::StringLiterals;

namespace {

std::string_view TextOf(sqlite3_value* value) {
  const auto* const text = reinterpret_cast<const char*>(sqlite3_value_text(value));
  return {text, static_cast<size_t>(sqlite3_value_bytes(value))};
}

const TTextOrder& OrderOf(sqlite3_context* context) {
  return *static_cast<const TTextOrder*>(sqlite3_user_data(context));
}

void JoinTexts(sqlite3_context* context, int count, sqlite3_value** values) {
  QByteArray joined;
  for (sqlite3_value* const value : std::span(values, count)) {
    if (sqlite3_value_type(value) == SQLITE_FLOAT)
      joined += ValueText(sqlite3_value_double(value)).toUtf8();
    else
      joined += reinterpret_cast<const char*>(sqlite3_value_text(value));
  }
  sqlite3_result_text(context, joined, static_cast<int>(joined.size()), SQLITE_TRANSIENT);
}

// Returns the number in a text, and any other value as it is.
void NumberInText(sqlite3_context* context, int, sqlite3_value** values) {
  sqlite3_value* const value = *values;
  const bool isText = sqlite3_value_type(value) == SQLITE_TEXT;
  const auto found = isText ? ValueInText(TextOf(value), OrderOf(context).Notation) : std::nullopt;
  if (!found || found->Kind != TTextValue::TKind::Number)
    return sqlite3_result_value(context, value);
  const double number = static_cast<double>(found->Whole + found->Fraction / 1e18L);
  // Most numbers SQLite can read itself. It shows 5.00 * 2 as 10.0, but 5 * 2 as 10.
  if (number == sqlite3_value_double(value) && sqlite3_value_numeric_type(value) != SQLITE_TEXT)
    sqlite3_result_value(context, value);
  else if (found->Fraction == 0)
    sqlite3_result_int64(context, found->Whole);
  else
    sqlite3_result_double(context, number);
}

// Like NumberInText, but keeps the zeros before a whole number. They count when it is joined to
// another text: 4 & '012' is 4012.
void NumberToJoin(sqlite3_context* context, int count, sqlite3_value** values) {
  const bool isText = sqlite3_value_type(*values) == SQLITE_TEXT;
  if (isText && std::ranges::all_of(TextOf(*values), base::IsDigit))
    return sqlite3_result_value(context, *values);
  NumberInText(context, count, values);
}

// Returns the value of a parameter. Prompts for numbers give reals. SQLite would compare the real 7
// with a text as "7.0", but files contain "7".
void TypedValue(sqlite3_context* context, int, sqlite3_value** values) {
  constexpr double kMostExact = 1e15;
  const double number = sqlite3_value_double(*values);
  const bool isWhole = sqlite3_value_type(*values) == SQLITE_FLOAT &&
                       number == std::trunc(number) && std::abs(number) < kMostExact;
  isWhole ? sqlite3_result_int64(context, static_cast<int64_t>(number))
          : sqlite3_result_value(context, *values);
}

// Compares the first value with the others. Between them are the operators as texts.
void IsInOrder(sqlite3_context* context, int count, sqlite3_value** values) {
  struct TSide {
    bool IsNull = false;
    std::string_view Text;
    std::optional<TTextValue> Value;
  };
  const TTextOrder& order = OrderOf(context);
  std::array<TSide, 3> sides;
  for (int i = 0; i < count; i += 2) {
    const int type = sqlite3_value_type(values[i]);
    TSide& side = sides[i / 2];
    side.IsNull = type == SQLITE_NULL;
    if (side.IsNull) continue;
    const bool isNumber = type == SQLITE_INTEGER || type == SQLITE_FLOAT;
    // SQLite itself writes numbers with a decimal point, or with an exponent such as 1.0e+20.
    const int64_t whole = isNumber ? sqlite3_value_int64(values[i]) : 0;
    side.Text = TextOf(values[i]);
    side.Value = ValueInText(side.Text, isNumber ? TTextNotation() : order.Notation);
    if (isNumber && !side.Value) side.Value = TTextValue{.Whole = whole};
  }
  const auto relationTo = [&](const TSide& other) -> std::partial_ordering {
    const auto& [isNull, text, value] = sides[0];
    if (isNull || other.IsNull) return std::partial_ordering::unordered;
    if (value != other.Value) return value <=> other.Value;
    return value ? std::partial_ordering::equivalent : order.Compare(text, other.Text) <=> 0;
  };

  // As in SQL, the result is null if it depends on a null.
  const std::string_view sign = TextOf(values[1]);
  const char first = sign[sign.find_first_not_of(" \t\r\n\f\v")];
  const std::partial_ordering relation = relationTo(sides[1]);
  bool isUnknown = relation == std::partial_ordering::unordered;
  bool holds = false;
  if (first == '<' || first == '>') {
    holds = relation == 0 ? sign.find('=') != sign.npos : (relation < 0) == (first == '<');
  } else {
    const std::partial_ordering relationToLast = relationTo(sides[2]);
    const bool isOutside = relation < 0 || relationToLast > 0;
    isUnknown = !isOutside && (isUnknown || relationToLast == std::partial_ordering::unordered);
    const bool isNegated = first == 'N' || first == 'n';
    holds = isOutside == isNegated;
  }
  if (!isUnknown) sqlite3_result_int(context, holds);
}

}  // namespace

QString FunctionName(const char* name, const TTextOrder& order) {
  return QLatin1String(name) + QString::number(&order - TextOrders().data());
}

void AddQueryFunctions(const QSqlDatabase& database) {
  using TFunction = void(sqlite3_context*, int, sqlite3_value**);
  const auto add = [handle = SqliteHandle(database)](const QString& name, int count,
                                                     TFunction* function, const TTextOrder* order) {
    sqlite3_create_function(handle, name.toUtf8(), count, SQLITE_UTF8 | SQLITE_DETERMINISTIC,
                            const_cast<TTextOrder*>(order), function, nullptr, nullptr);
  };
  constexpr int kAnyCount = -1;
  add(u"joined_texts"_s, kAnyCount, JoinTexts, nullptr);
  for (const TTextOrder& order : TextOrders()) {
    add(FunctionName("number_in_", order), 1, NumberInText, &order);
    add(FunctionName("number_to_join_", order), 1, NumberToJoin, &order);
    add(FunctionName("typed_value_", order), 1, TypedValue, &order);
    for (const int count : {3, 5})
      add(FunctionName("is_in_order_", order), count, IsInOrder, &order);
  }
}

}  // namespace orv
