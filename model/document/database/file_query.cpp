#include "model/document/database/file_query.h"

#include <sqlite3.h>

#include <QRegularExpression>
#include <QSet>
#include <cmath>
#include <span>
#include <vector>

#include "model/document/database/sqlite_backend.h"
#include "model/document/values/value_text.h"

namespace orv {

using namespace Qt::StringLiterals;

namespace {

// Each text order has functions of its own.
QString FunctionName(const char* name, const TTextOrder& order) {
  return QLatin1String(name) + QString::number(&order - TextOrders().data());
}

// Returns the name that a token may be, in lower case, or an empty text.
QString NameIn(const QString& token) {
  const QChar first = token.front();
  const bool isBlob = token.endsWith(u'\'');
  if ((first.isLetter() || first == u'_') && !isBlob) return token.toLower();
  const bool isQuoted = u"[\"`"_s.contains(first) && token.size() > 2;
  return isQuoted ? token.sliced(1).chopped(1).toLower() : QString();
}

bool ReadsNumbers(const QString& function) {
  static const QSet<QString> functions{u"sum"_s, u"avg"_s, u"total"_s, u"round"_s, u"abs"_s};
  return functions.contains(function);
}

bool ReturnsAnArgument(const QString& function) {
  static const QSet<QString> functions{u"min"_s,    u"max"_s,    u"coalesce"_s,
                                       u"ifnull"_s, u"nullif"_s, u"iif"_s};
  return functions.contains(function);
}

// Writes a query from its tokens. What is added depends on later tokens, so it is inserted at the
// end of an operand, expression or comparison:
//
//   SELECT code & ' ' & price * 2   ->   SELECT joined_texts(code , ' ' , number_in_0(price) * 2)
//   WHERE price <= 5                ->   WHERE is_in_order_0(price,' <= ',5)
//
// Calculations bind tighter than "&", comparisons less, as in the databases that know it.
//
// Only columns that contain numbers or dates as texts are changed, and names that may stand for
// them. Added texts have form feeds on the side of the original text. SQLite takes them for spaces,
// and OriginalName finds the added texts by them.
class TQueryWriter {
 public:
  explicit TQueryWriter(const TColumnOrders& orders) : FUsualOrder(orders.Usual) {
    for (const auto [name, order] : orders.Columns.asKeyValueRange())
      FNames[name] = {.Order = order, .IsColumn = order != nullptr};
  }

  void Add(const QString& token) {
    static const QSet<QString> separators{
        u"SELECT"_s, u"DISTINCT"_s, u"ALL"_s,    u"FROM"_s,  u"JOIN"_s,   u"ON"_s,
        u"WHERE"_s,  u"AND"_s,      u"OR"_s,     u"NOT"_s,   u"LIKE"_s,   u"IN"_s,
        u"IS"_s,     u"BY"_s,       u"HAVING"_s, u"WHEN"_s,  u"THEN"_s,   u"ELSE"_s,
        u"AS"_s,     u"="_s,        u"UNION"_s,  u"LIMIT"_s, u"OFFSET"_s, u"EXCEPT"_s,
        u"=="_s,     u"!="_s,       u"<>"_s,     u","_s,     u";"_s,      u"INTERSECT"_s};
    static const QSet<QString> comparisons{u"<"_s, u"<="_s, u">"_s, u">="_s, u"BETWEEN"_s};
    static const QSet<QString> calculations{u"+"_s, u"-"_s, u"/"_s,  u"%"_s,
                                            u"|"_s, u"~"_s, u"<<"_s, u">>"_s};
    static const QSet<QString> equalities{u"="_s, u"=="_s, u"!="_s, u"<>"_s, u"IN"_s, u"IS"_s};
    const QString word = token.toUpper();
    if (token.front().isSpace()) {
      FText += token;
    } else if (token.startsWith(u"--") || token.startsWith(u"/*")) {
      FText += u' ';
    } else if (comparisons.contains(word)) {
      EndExpression();
      BeginComparison(word == u"BETWEEN" ? 3 : 2);
      FText += token;
    } else if (separators.contains(word)) {
      EndExpression();
      if (token == u","_s) Level().HasList = true;
      if (word == u"SELECT") Level().IsSoughtList = false;
      if (word == u"SELECT" || word == u"THEN" || word == u"ELSE") Level().IsResult = true;
      if (word == u"FROM" || word == u"WHEN") Level().IsResult = false;
      Level().IsSought = equalities.contains(word) && Level().Previous.IsColumn;
      // NOT may stand between the left side and BETWEEN, and AS between an expression and its name.
      if (word != u"NOT" && word != u"AS") Level().Previous = {};
      FText += token;
    } else if (token == u"("_s || word == u"CASE"_s) {
      OpenLevel(token);
    } else if ((token == u")"_s || word == u"END"_s) && FLevels.size() > 1) {
      CloseLevel(token);
    } else if (token == u"&"_s && Level().HasOperand) {
      EndOperand(false);
      FText += u',';
      Level().HasJoin = true;
    } else if (calculations.contains(token) || (token == u"*"_s && Level().HasOperand)) {
      AddCalculation(token);
    } else {
      AddToOperand(token);
    }
  }

  QString Text() {
    EndExpression();
    return FText;
  }

 private:
  // A part of FText.
  struct TPart {
    qsizetype Start = -1;
    qsizetype End = -1;
    // The order of a column in it that contains numbers or dates as texts, or else null.
    const TTextOrder* Order = nullptr;
    bool IsColumn = false;  // whether it is just such a column
  };

  // The state between two parentheses, or between CASE and END.
  struct TLevel {
    QString Function;                   // whose arguments it contains, or an empty text
    bool HasList = false;               // whether it contains a comma
    bool IsSoughtList = false;          // whether a column is compared with each of its values
    const TTextOrder* Order = nullptr;  // as TPart::Order

    TPart Expression;
    bool IsResult = true;  // whether it gives the level its value, unlike the condition of a CASE
    bool HasJoin = false;

    TPart Operand;            // the part of the expression behind the last operator
    bool HasOperand = false;  // whether the operand is complete
    QString Name;             // the last word of the operand
    bool IsParameter = false;
    // Whether the query makes its text or has an order for it. In replace(price, ',', '.'), numbers
    // have another notation than in the file.
    bool IsNewText = false;
    bool IsCalculated = false;
    bool IsDivisor = false;
    const TTextOrder* ProductOrder = nullptr;  // the order for the operands since the last + or -

    bool IsSought = false;     // whether a column is compared with the next value for equality
    TPart Previous;            // the last expression, if a comparison or a name may follow
    std::vector<TPart> Sides;  // of the current comparison
    size_t SideCount = 0;      // the number that the comparison will have
  };

  TLevel& Level() { return FLevels.back(); }

  // Chooses the order for two columns. A column with decimals shows its notation best.
  static const TTextOrder* Either(const TTextOrder* a, const TTextOrder* b) {
    return !a || (b && b->HasDecimals) ? b : a;
  }

  void BeginOperand() {
    if (Level().Expression.Start < 0) Level().Expression.Start = FText.size();
    if (Level().Operand.Start < 0) Level().Operand.Start = FText.size();
  }

  void AddToOperand(const QString& token) {
    static const QSet<QString> joints{u"."_s, u"||"_s, u"->"_s, u"->>"_s, u"OVER"_s, u"FILTER"_s};
    const bool isJoint = Level().HasOperand && joints.contains(token.toUpper());
    const bool isCollation = token.simplified().startsWith(u"COLLATE "_s, Qt::CaseInsensitive);
    // Two operands follow each other without an operator, so the second begins something new, such
    // as an alias.
    if (Level().HasOperand && !isJoint && !isCollation) EndExpression();
    BeginOperand();
    TLevel& level = Level();
    // SQLite would compare the number 10.10 with a text as "10.1", which may be another article.
    static const QRegularExpression number(uR"(^\.?\d[\d.]*$)"_s);
    const bool isSought = (level.IsSought || level.IsSoughtList) && token.contains(number);
    FText += isSought ? u"\f'"_s + token + u'\'' : token;
    level.Operand.End = FText.size();
    level.HasOperand = !isJoint;
    level.Name = NameIn(token);
    level.IsParameter = token.startsWith(u':');
    if ((isJoint && token != u"."_s) || isCollation) level.IsNewText = true;

    if (const TPart named = std::exchange(level.Previous, {}); named.Start >= 0) {
      if (!FNames.contains(level.Name)) FNames[level.Name] = named;
      // A calculation may have the name of a column.
      if (!named.IsColumn) FNames[level.Name].IsColumn = false;
    }
    // Any other name may stand for a column. In double quotes, it may also be a text.
    const bool mayBeColumn = !level.Name.isEmpty() && !token.startsWith(u'"');
    const TPart meant = FNames.value(level.Name, {.Order = mayBeColumn ? FUsualOrder : nullptr});
    level.Operand.Order = meant.Order;
    level.Operand.IsColumn = meant.IsColumn;
  }

  void AddCalculation(const QString& token) {
    if (Level().HasOperand) {
      EndOperand(true);
      if (!u"*/%"_s.contains(token)) Level().ProductOrder = nullptr;
    }
    if (Level().Expression.Start < 0) Level().Expression.Start = FText.size();
    FText += token;
    Level().IsCalculated = true;
    if (token == u"/"_s) Level().IsDivisor = true;
  }

  void EndOperand(bool isCalculated) {
    TLevel& level = Level();
    TPart operand = std::exchange(level.Operand, {});
    if (level.IsNewText) operand.Order = nullptr;
    level.Expression.IsColumn = operand.IsColumn && !level.IsNewText && !level.IsCalculated;
    isCalculated = isCalculated || level.IsCalculated || ReadsNumbers(level.Function);
    const bool isParameter = level.IsParameter && !level.IsNewText;
    const TTextOrder* const order = isParameter ? FUsualOrder : operand.Order;
    if (order && (isCalculated || isParameter)) {
      const char* const function = isCalculated ? "number_in_" : "typed_value_";
      operand.End += InsertCall(function, *order, operand.Start, operand.End);
    }
    if (operand.End >= 0) level.Expression.End = operand.End;
    level.Expression.Order = Either(level.Expression.Order, operand.Order);
    level.ProductOrder = Either(level.ProductOrder, operand.Order);
    // SQLite drops the decimals when it divides one whole number by another, such as the price 5.
    if (level.IsDivisor && level.ProductOrder && level.ProductOrder->HasDecimals) {
      constexpr QStringView kExactly = u"\f1e0/";
      FText.insert(operand.Start, kExactly);
      level.Expression.End += kExactly.size();
    }
    level.Name.clear();
    level.HasOperand = level.IsParameter = level.IsNewText = false;
    level.IsCalculated = level.IsDivisor = false;
  }

  void EndExpression() {
    EndOperand(false);
    TLevel& level = Level();
    level.ProductOrder = nullptr;
    TPart expression = std::exchange(level.Expression, {});
    if (expression.Start < 0) return;
    if (std::exchange(level.HasJoin, false)) {
      FText.insert(expression.Start, u"joined_texts("_s);
      FText += u')';
      expression = {expression.Start, FText.size()};
    }
    if (level.IsResult) level.Order = Either(level.Order, expression.Order);
    level.Previous = expression;
    if (level.Sides.empty()) return;
    level.Sides.push_back(expression);
    if (level.Sides.size() == level.SideCount) EndComparison();
  }

  void BeginComparison(size_t sideCount) {
    TLevel& level = Level();
    level.Sides.clear();
    const TPart left = std::exchange(level.Previous, {});
    if (left.Start >= 0) level.Sides.push_back(left);
    level.SideCount = sideCount;
  }

  void EndComparison() {
    const std::vector<TPart> sides = std::exchange(Level().Sides, {});
    const auto ordered = std::ranges::find_if(sides, &TPart::Order);
    if (ordered == sides.end()) return;
    qsizetype end = sides.back().End;
    for (size_t i = sides.size() - 1; i > 0; --i) {
      // Makes the operator between two sides a text.
      for (const auto& [position, quote] :
           {std::pair(sides[i].Start, u"\f',\f"_s), {sides[i - 1].End, u"\f,'\f"_s}}) {
        FText.insert(position, quote);
        end += quote.size();
      }
    }
    InsertCall("is_in_order_", *ordered->Order, sides.front().Start, end);
    Level().Previous = {};
  }

  // Puts a part of the text into the parentheses of a function. Returns the number of added
  // characters.
  qsizetype InsertCall(const char* function, const TTextOrder& order, qsizetype start,
                       qsizetype end) {
    const qsizetype size = FText.size();
    FText.insert(end, u"\f)"_s).insert(start, FunctionName(function, order) + u"(\f"_s);
    return FText.size() - size;
  }

  void OpenLevel(const QString& token) {
    if (token != u"("_s && Level().HasOperand) EndExpression();
    BeginOperand();
    const QString function = std::exchange(Level().Name, {});
    const bool isList = token == u"("_s && function.isEmpty();
    FText += token;
    FLevels.push_back({.Function = function,
                       .IsSoughtList = isList && Level().IsSought,
                       .IsResult = token == u"("_s});
  }

  void CloseLevel(const QString& token) {
    EndExpression();
    const TLevel inner = std::move(Level());
    FLevels.pop_back();
    FText += token;
    TLevel& level = Level();
    level.Operand.End = FText.size();
    level.Operand.Order = inner.Order;
    level.Operand.IsColumn = false;
    level.HasOperand = true;
    const QString& function = inner.Function;
    if (function.isEmpty() ? inner.HasList
                           : !ReadsNumbers(function) && !ReturnsAnArgument(function))
      level.IsNewText = true;
  }

  // What the names of columns stand for, and those that the query gives to expressions.
  QHash<QString, TPart> FNames;
  const TTextOrder* FUsualOrder;
  QString FText;
  std::vector<TLevel> FLevels{1};
};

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
  if (number == sqlite3_value_double(value))
    sqlite3_result_value(context, value);
  else if (found->Fraction == 0)
    sqlite3_result_int64(context, found->Whole);
  else
    sqlite3_result_double(context, number);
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
    std::string_view Text;
    std::optional<TTextValue> Value;
  };
  const TTextOrder& order = OrderOf(context);
  std::array<TSide, 3> sides;
  for (int i = 0; i < count; i += 2) {
    const int type = sqlite3_value_type(values[i]);
    if (type == SQLITE_NULL) return;
    const bool isNumber = type == SQLITE_INTEGER || type == SQLITE_FLOAT;
    TSide& side = sides[i / 2];
    // SQLite itself writes numbers with a decimal point, or with an exponent such as 1.0e+20.
    const int64_t whole = isNumber ? sqlite3_value_int64(values[i]) : 0;
    side.Text = TextOf(values[i]);
    side.Value = ValueInText(side.Text, isNumber ? TTextNotation() : order.Notation);
    if (isNumber && !side.Value) side.Value = TTextValue{.Whole = whole};
  }
  const auto relationTo = [&](const TSide& other) {
    const auto& [text, value] = sides[0];
    if (value != other.Value) return value < other.Value ? -1 : 1;
    return value ? 0 : order.Compare(text, other.Text);
  };

  const std::string_view sign = TextOf(values[1]);
  const char first = sign[sign.find_first_not_of(" \t\r\n\f\v")];
  const int relation = relationTo(sides[1]);
  bool holds = false;
  if (first == '<' || first == '>') {
    holds = relation == 0 ? sign.find('=') != sign.npos : (relation < 0) == (first == '<');
  } else {
    const bool isNegated = first == 'N' || first == 'n';
    holds = (relation >= 0 && relationTo(sides[2]) <= 0) != isNegated;
  }
  sqlite3_result_int(context, holds);
}

}  // namespace

QString SqliteQuery(const QString& query, const TColumnOrders& orders) {
  if (!orders.Usual && !query.contains(u'&')) return query;
  static const QRegularExpression token(
      uR"(\s+|--[^\n]*|/\*.*?\*/|x?'(?:[^']++|'')*+'|"(?:[^"]++|"")*+"|`[^`]*`|\[[^\]]*\]|)"
      uR"(COLLATE\s+\w+|(?:ROWS|RANGE|GROUPS)\s+BETWEEN\b|)"
      uR"(\.?\d[\w.]*(?:(?<=e)[+-]\d+)?|[:@]?[\w$]+|)"
      uR"(<=|>=|<>|!=|==|<<|>>|->>|->|\|\||.)"_s,
      QRegularExpression::DotMatchesEverythingOption | QRegularExpression::CaseInsensitiveOption |
          QRegularExpression::UseUnicodePropertiesOption);
  TQueryWriter writer(orders);
  for (const QRegularExpressionMatch& match : token.globalMatch(query))
    writer.Add(match.captured());
  return writer.Text();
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
    add(FunctionName("typed_value_", order), 1, TypedValue, &order);
    for (const int count : {3, 5})
      add(FunctionName("is_in_order_", order), count, IsInOrder, &order);
  }
}

QString OriginalName(const QString& column) {
  static const QRegularExpression added(uR"(\w+\(\f|\f(?:,'\f|',\f|\)|1e0/|'([\d.]+)'))"_s);
  return QString(column).replace(added, u"\\1"_s);
}

}  // namespace orv
