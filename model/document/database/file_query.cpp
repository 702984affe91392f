#include "model/document/database/file_query.h"

#include <QRegularExpression>
#include <QSet>
#include <ranges>
#include <vector>

#include "model/document/database/query_functions.h"
#include "model/document/database/query_scope.h"

namespace orv {

using namespace Qt::StringLiterals;

namespace {

constexpr char16_t kLastAscii = 0x7f;  // SQLite takes all characters behind it for letters

// Returns the name that a token may be, in lower case, or an empty text.
QString NameIn(const QString& token) {
  const QChar first = token.front();
  const bool isBlob = token.endsWith(u'\'');
  if ((first.isLetter() || first == u'_' || first > kLastAscii) && !isBlob) return token.toLower();
  const bool isQuoted = u"[\"`"_s.contains(first) && token.size() > 2;
  return isQuoted ? token.sliced(1).chopped(1).toLower() : QString();
}

// Returns the name of a table, or the alias, that a token is. SQLite also takes a text for it.
QString NameOrTextIn(const QString& token) {
  return token.startsWith(u'\'') ? token.sliced(1).chopped(1).toLower() : NameIn(token);
}

bool ReadsNumbers(const QString& function) {
  static const QSet<QString> functions{u"sum"_s,   u"avg"_s,  u"total"_s,   u"round"_s, u"abs"_s,
                                       u"floor"_s, u"ceil"_s, u"ceiling"_s, u"trunc"_s, u"mod"_s};
  return functions.contains(function);
}

// Whether the function writes its arguments as the first one tells, as in printf('%.2f', price).
bool FormatsValues(const QString& function) {
  return function == u"printf" || function == u"format";
}

// Returns whether the argument behind these is written as a number.
bool FormatsNumber(const std::vector<TQueryColumn>& arguments) {
  static const QRegularExpression value(uR"(%[-+ 0,#!]*\d*(?:\.\d+)?(?<kind>[a-zA-Z%]))"_s);
  if (arguments.empty()) return false;
  size_t number = 0;
  for (const auto& match : value.globalMatch(arguments.front().Name)) {
    const QString kind = match.captured(u"kind");
    if (kind != u"%" && ++number == arguments.size()) return u"difeEgGu"_s.contains(kind);
  }
  return false;
}

// Whether a type behind CAST is one for texts.
bool IsTextType(const QString& type) {
  static const QRegularExpression text(u"CHAR|CLOB|TEXT|BLOB"_s,
                                       QRegularExpression::CaseInsensitiveOption);
  return type.contains(text);
}

bool ReturnsAnArgument(const QString& function) {
  static const QSet<QString> functions{u"min"_s,    u"max"_s,    u"coalesce"_s,
                                       u"ifnull"_s, u"nullif"_s, u"iif"_s};
  return functions.contains(function);
}

// Whether the function returns its first argument as a text, with changes that can leave a number.
bool ChangesText(const QString& function) {
  static const QSet<QString> functions{u"replace"_s, u"trim"_s,   u"ltrim"_s,
                                       u"rtrim"_s,   u"substr"_s, u"substring"_s};
  return functions.contains(function);
}

// Returns the order of the texts that replace() makes of texts with the given order, or null if it
// does more than to change the notation of numbers, as in replace(price, ',', '.').
const TTextOrder* OrderAfterReplace(const std::vector<TQueryColumn>& arguments,
                                    const TTextOrder* before) {
  if (arguments.size() != 3 || !before) return nullptr;
  const TTextOrder& order = *before;
  const QString& sought = arguments[1].Name;
  const QString& replacement = arguments[2].Name;
  const QString groupSign = order.Notation.HasDecimalComma ? u"'.'"_s : u"','"_s;
  if (sought == groupSign && replacement == u"''") return &order;
  if (sought != u"','" || replacement != u"'.'") return nullptr;
  return &*std::ranges::find_if(TextOrders(), [&](const TTextOrder& other) {
    return !other.Notation.HasDecimalComma && other.HasDecimals == order.HasDecimals &&
           other.Notation.HasMonthFirst == order.Notation.HasMonthFirst;
  });
}

// Writes a query from its tokens. What is added depends on later tokens, so it is inserted at the
// end of an operand, expression or comparison:
//
//   SELECT code & ' ' & price * 2   ->   SELECT joined_texts(code , ' ' , number_in_0(price) * 2)
//   WHERE price <= 5                ->   WHERE is_in_order_0(price,' <= ',5)
//
// Calculations bind tighter than "&", comparisons less, as in the databases that know it.
//
// Only columns that contain numbers or dates as texts are changed, also behind the names that inner
// queries give them. Added texts have form feeds on the side of the original text. SQLite takes
// them for spaces, and OriginalName finds the added texts by them.
class TQueryWriter {
 public:
  TQueryWriter(QStringList tokens, const TTableOrders& tables) : FTokens(std::move(tokens)) {
    for (const auto [name, orders] : tables.asKeyValueRange()) {
      std::vector<TQueryColumn>& columns = FTables[name.toLower()];
      for (const auto& [column, order] : orders.Columns)
        columns.push_back({.Name = column, .Order = order, .IsColumn = order != nullptr});
      if (!FUsualOrder) FUsualOrder = orders.Usual;
    }
  }

  QString Text() {
    AddTokens(0, FTokens.size());
    EndExpression();
    return FText;
  }

 private:
  // A part of FText.
  struct TPart : TQueryColumn {
    qsizetype Start = -1;
    qsizetype End = -1;
  };

  // What a list consists of: behind SELECT, FROM and WITH, or anywhere else.
  enum class TList { Results, Tables, Queries, Values };

  // The state between two parentheses, or between CASE and END.
  struct TLevel {
    QString Function;                   // whose arguments it contains, or an empty text
    bool HasList = false;               // whether it gives several values
    bool IsSoughtList = false;          // whether a column is compared with each of its values
    const TTextOrder* Order = nullptr;  // as TQueryColumn::Order

    TList List = TList::Values;
    bool IsTableNext = false;  // whether a table or an inner query follows
    TQueryScope Scope;
    TQueryTable Query;  // the current one behind WITH, until its text ends

    TPart Expression;
    bool IsResult = true;  // whether it gives the level its value, unlike the condition of a CASE
    bool HasJoin = false;
    bool IsCondition = false;  // whether the current item is true or false
    bool IsSorted = false;     // whether it is a term of ORDER BY

    TPart Operand;            // the part of the expression behind the last operator
    bool HasOperand = false;  // whether the operand is complete
    QString Name;             // the last word of the operand
    QString Table;            // the word before it, if there is a point between them
    bool HasWindow = false;   // whether OVER or FILTER follows the call of a function
    bool IsParameter = false;
    // Whether the query makes its text, as in price || ' EUR', or has an order for it.
    bool IsNewText = false;
    bool IsCalculated = false;
    bool IsDivisor = false;
    const TTextOrder* ProductOrder = nullptr;  // the order for the operands since the last + or -

    bool IsSought = false;     // whether a column is compared with the next value for equality
    TPart Previous;            // the last expression, if a comparison or an alias may follow
    std::vector<TPart> Sides;  // of the current comparison
    size_t SideCount = 0;      // the number that the comparison will have
  };

  TLevel& Level() { return FLevels.back(); }

  void AddTokens(qsizetype begin, qsizetype end) {
    constexpr int kMostDepth = 50;  // SQLite refuses queries with more inside each other
    for (qsizetype i = begin; i < end;) {
      if (IsWord(i, u"SELECT") && FDepth < kMostDepth)
        i = AddSelect(i);
      else
        Add(FTokens[i++]);
    }
  }

  bool IsWord(qsizetype index, QStringView word) const {
    return index < FTokens.size() && word.compare(FTokens[index], Qt::CaseInsensitive) == 0;
  }

  // Adds a SELECT with its FROM and returns the index of the token behind them. FROM is read first,
  // because it tells what the names in the list stand for.
  qsizetype AddSelect(qsizetype select) {
    const qsizetype from = EndOfClause(select);
    const qsizetype end = IsWord(from, u"FROM") ? EndOfClause(from) : from;
    ++FDepth;
    EndExpression();
    Level().IsSoughtList = false;
    Level().Scope.BeginQuery();
    const qsizetype start = FText.size();
    AddList(TList::Tables, from, end);
    const QString tables = FText.sliced(start);
    FText.truncate(start);
    AddList(TList::Results, select, from);
    FText += tables;
    --FDepth;
    return end;
  }

  // Returns the index of the token that ends a clause of a query.
  qsizetype EndOfClause(qsizetype begin) const {
    static const QSet<QString> ends{u"SELECT"_s, u"FROM"_s,      u"WHERE"_s, u"GROUP"_s,
                                    u"HAVING"_s, u"ORDER"_s,     u"LIMIT"_s, u"UNION"_s,
                                    u"EXCEPT"_s, u"INTERSECT"_s, u";"_s};
    int depth = 0;
    qsizetype i = begin + 1;
    for (; i < FTokens.size(); ++i) {
      const QString word = FTokens[i].toUpper();
      if (word == u"("_s) ++depth;
      if (word == u")"_s) --depth;
      if (depth < 0 || (depth == 0 && ends.contains(word))) break;
    }
    return i;
  }

  // Adds a clause whose first token is SELECT or FROM.
  void AddList(TList list, qsizetype begin, qsizetype end) {
    if (begin == end) return;
    const size_t depth = FLevels.size();
    Level().List = list;
    Level().IsResult = list == TList::Results;
    Add(FTokens[begin]);
    AddTokens(begin + 1, end);
    FLevels.resize(depth);  // in case that the query is not well-formed
    EndExpression();
    EndItem();
    Level().List = TList::Values;
    Level().IsResult = false;
  }

  void Add(const QString& token) {
    static const QSet<QString> separators{
        u"SELECT"_s, u"DISTINCT"_s, u"ALL"_s,   u"FROM"_s,   u"JOIN"_s,      u"ON"_s,
        u"WHERE"_s,  u"BY"_s,       u"ORDER"_s, u"HAVING"_s, u"WHEN"_s,      u"THEN"_s,
        u"ELSE"_s,   u"AS"_s,       u"UNION"_s, u"EXCEPT"_s, u"INTERSECT"_s, u"LIMIT"_s,
        u"OFFSET"_s, u"WITH"_s,     u","_s,     u";"_s};
    // Elsewhere, and directly behind FROM, these can be names.
    static const QSet<QString> tableWords{
        u"LEFT"_s,  u"RIGHT"_s,   u"FULL"_s,    u"OUTER"_s,  u"INNER"_s,     u"CROSS"_s,
        u"USING"_s, u"NATURAL"_s, u"INDEXED"_s, u"WINDOW"_s, u"RECURSIVE"_s, u"MATERIALIZED"_s};
    static const QSet<QString> comparisons{u"<"_s, u"<="_s, u">"_s, u">="_s, u"BETWEEN"_s};
    static const QSet<QString> calculations{u"+"_s, u"-"_s, u"/"_s,  u"%"_s,
                                            u"|"_s, u"~"_s, u"<<"_s, u">>"_s};
    static const QSet<QString> equalities{u"="_s, u"=="_s, u"!="_s, u"<>"_s, u"IN"_s, u"IS"_s};
    static const QSet<QString> conditions{u"AND"_s, u"OR"_s, u"NOT"_s, u"LIKE"_s,
                                          u"DISTINCT FROM"_s};
    // Without a left side, these are names.
    static const QSet<QString> tests{u"GLOB"_s,   u"REGEXP"_s, u"MATCH"_s,
                                     u"ESCAPE"_s, u"ISNULL"_s, u"NOTNULL"_s};
    const QString word = token.simplified().toUpper();
    const bool isTableName = Level().IsTableNext && !Level().HasOperand;
    const bool isOfTables = Level().List == TList::Tables || Level().List == TList::Queries;
    if (token.front().isSpace()) {
      FText += token;
    } else if (token.startsWith(u"--") || token.startsWith(u"/*")) {
      FText += u' ';
    } else if (comparisons.contains(word)) {
      EndExpression();
      BeginComparison(word == u"BETWEEN" ? 3 : 2);
      FText += token;
    } else if (equalities.contains(word) || conditions.contains(word) ||
               (Level().HasOperand && tests.contains(word))) {
      EndExpression();
      Level().IsCondition = true;
      Level().IsSought = equalities.contains(word) && Level().Previous.IsColumn;
      // NOT may stand between the left side and BETWEEN.
      if (word != u"NOT") Level().Previous = {};
      FText += token;
    } else if (separators.contains(word) ||
               (isOfTables && !isTableName && tableWords.contains(word))) {
      AddSeparator(token, word);
    } else if (token == u"("_s || word == u"CASE"_s) {
      OpenLevel(token);
    } else if ((token == u")"_s || word == u"END"_s) && FLevels.size() > 1) {
      CloseLevel(token);
    } else if (token == u"&"_s && Level().HasOperand) {
      Level().HasJoin = true;
      EndOperand(false);
      FText += u',';
    } else if (token == u"*"_s && !Level().HasOperand && Level().List == TList::Results) {
      FText += token;
      Level().Scope.AddResults(Level().Table);
      Level().Expression = Level().Operand = {};
      Level().Table.clear();
    } else if (calculations.contains(token) || (token == u"*"_s && Level().HasOperand)) {
      AddCalculation(token);
    } else {
      AddToOperand(token, word);
    }
  }

  void AddSeparator(const QString& token, const QString& word) {
    EndExpression();
    // The name of an expression can stand behind AS.
    if (word != u"AS") EndItem();
    TLevel& level = Level();
    if (word == u",") level.HasList = level.HasList || level.IsResult;
    if (word == u"THEN" || word == u"ELSE") level.IsResult = true;
    if (word == u"WHEN") level.IsResult = false;
    if (word == u"WITH") level.List = TList::Queries;
    if (word != u"AS")
      level.IsTableNext =
          level.List == TList::Tables && (word == u"FROM" || word == u"JOIN" || word == u",");
    level.IsSorted = word == u"ORDER" || (level.IsSorted && (word == u"BY" || word == u","));
    level.IsSought = false;
    FText += token;
  }

  void BeginOperand() {
    if (Level().Expression.Start < 0) Level().Expression.Start = FText.size();
    if (Level().Operand.Start < 0) Level().Operand.Start = FText.size();
  }

  void AddToOperand(const QString& token, const QString& word) {
    static const QSet<QString> joints{u"."_s, u"||"_s, u"->"_s, u"->>"_s};
    const bool isWindow = Level().HasOperand && (word == u"OVER" || word == u"FILTER");
    const bool isJoint = isWindow || (Level().HasOperand && joints.contains(word));
    const bool isCollation = word.startsWith(u"COLLATE ");
    if (Level().HasOperand && !isJoint && !isCollation) EndExpression();
    // Without an operator, only an alias or a keyword can follow an expression.
    if (Level().Previous.Start >= 0) return AddAlias(token);
    BeginOperand();
    TLevel& level = Level();
    // SQLite would compare the number 10.10 with a text as "10.1", which may be another article.
    static const QRegularExpression number(uR"(^\.?\d[\d.]*$)"_s);
    const bool isSought = (level.IsSought || level.IsSoughtList) && token.contains(number);
    FText += isSought ? u"\f'"_s + token + u'\'' : token;
    level.Operand.End = FText.size();
    level.HasOperand = !isJoint;
    if (token == u"."_s) level.Table = level.Name;
    level.Name = NameIn(token);
    level.IsParameter = token.startsWith(u':');
    if (isWindow) level.HasWindow = true;
    if ((isJoint && !isWindow && token != u"."_s) || isCollation) level.IsNewText = true;
    if (!level.HasWindow) static_cast<TQueryColumn&>(level.Operand) = ColumnOf(token);
    if (level.IsTableNext) {
      const QString name = NameOrTextIn(token);
      level.Scope.AddTable({name, FTables.value(name)});
    }
    if (level.List == TList::Queries) level.Query = {.Name = level.Name};
  }

  // Returns what the operand stands for, whose last token is given.
  TQueryColumn ColumnOf(const QString& token) const {
    const auto& [name, table] = std::tie(FLevels.back().Name, FLevels.back().Table);
    if (name.isEmpty()) return {.Name = token};  // a constant, such as the number in ORDER BY 1
    // Inner queries can also name the columns of the outer ones.
    for (const TLevel& level : std::views::reverse(FLevels)) {
      if (const TQueryColumn* const column = level.Scope.Find(name, table)) return *column;
      if (level.Scope.HasUnknownTable(table)) return {.Name = name, .Order = FUsualOrder};
    }
    return {.Name = name};
  }

  void AddAlias(const QString& token) {
    const TPart& item = Level().Previous;
    if (Level().Function == u"cast" && item.Order && !IsTextType(token))
      InsertCall("number_in_", *item.Order, item.Start, item.End);
    FText += token;
    const QString name = NameOrTextIn(token);
    if (std::exchange(Level().IsTableNext, false)) Level().Scope.RenameTable(name);
    EndItem(name);
  }

  // Ends an item of a list, or a branch of a CASE.
  void EndItem(const QString& alias = {}) {
    TLevel& level = Level();
    level.Sides.clear();  // if it ends too early
    TPart item = std::exchange(level.Previous, {});
    if (std::exchange(level.IsCondition, false)) static_cast<TQueryColumn&>(item) = {};
    if (level.IsResult) level.Order = Either(level.Order, item.Order);
    if (level.List != TList::Results || item.Start < 0) return;
    if (item.Name.startsWith(u':')) item.NewTextOrder = FUsualOrder;  // a parameter
    if (!alias.isEmpty()) item.Name = alias;
    level.Scope.AddResult(item);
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
    const bool isWhole = !level.IsNewText && !level.IsCalculated;
    level.Expression.IsColumn = operand.IsColumn && isWhole;
    level.Expression.Name = isWhole ? operand.Name : QString();
    level.Expression.NewTextOrder = isWhole ? operand.NewTextOrder : nullptr;
    const bool isJoined = level.HasJoin && !isCalculated && !level.IsCalculated;
    isCalculated = isCalculated || level.IsCalculated || ReadsNumbers(level.Function) ||
                   (FormatsValues(level.Function) && FormatsNumber(level.Scope.Results()));
    const bool isName = !level.Name.isEmpty();
    if (isCalculated && isName && !operand.Order) operand.Order = operand.NewTextOrder;
    const bool isParameter = level.IsParameter && !level.IsNewText;
    const TTextOrder* const order = isParameter ? FUsualOrder : operand.Order;
    if (order && (isCalculated || isParameter)) {
      const char* const function = !isCalculated ? "typed_value_"
                                   : isJoined    ? "number_to_join_"
                                                 : "number_in_";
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
    level.Table.clear();
    level.HasOperand = level.HasWindow = level.IsParameter = level.IsNewText = false;
    level.IsCalculated = level.IsDivisor = false;
  }

  void EndExpression() {
    EndOperand(false);
    TLevel& level = Level();
    level.ProductOrder = nullptr;
    TPart expression = std::exchange(level.Expression, {});
    if (expression.Start < 0) return;
    if (std::exchange(level.HasJoin, false)) {
      FText.insert(expression.Start, Separated(expression.Start, u"joined_texts("_s));
      FText += u')';
      expression = {{}, expression.Start, FText.size()};
    }
    AddCollation(expression);
    level.Previous = expression;
    if (level.Sides.empty()) return;
    level.Sides.push_back(expression);
    if (level.Sides.size() == level.SideCount) EndComparison();
  }

  // Tells SQLite how to sort an expression with texts. It knows this of columns alone.
  void AddCollation(TPart& expression) {
    const TLevel& level = Level();
    const bool isExtreme = level.Function == u"min" || level.Function == u"max";
    if (!level.IsSorted && !isExtreme) return;
    // ORDER BY can name a result.
    const TQueryColumn* const result =
        level.IsSorted ? level.Scope.FindResult(expression.Name) : nullptr;
    const TQueryColumn& sorted = result ? *result : expression;
    if (!sorted.Order || sorted.IsColumn) return;
    const QString collation = u"\f COLLATE %1\f"_s.arg(CollationOf(*sorted.Order));
    FText.insert(expression.End, collation);
    expression.End += collation.size();
  }

  void BeginComparison(size_t sideCount) {
    TLevel& level = Level();
    level.IsCondition = true;
    level.Sides.clear();
    const TPart left = std::exchange(level.Previous, {});
    if (left.Start >= 0) level.Sides.push_back(left);
    level.SideCount = sideCount;
  }

  void EndComparison() {
    const std::vector<TPart> sides = std::exchange(Level().Sides, {});
    auto ordered = std::ranges::find_if(sides, &TPart::Order);
    // For SQLite, any text is greater than any number.
    const auto isNumber = [](const TPart& side) {
      return !side.Name.isEmpty() && side.Name.front().isDigit();
    };
    if (ordered == sides.end() && std::ranges::any_of(sides, isNumber))
      ordered = std::ranges::find_if(sides, &TPart::NewTextOrder);
    const qsizetype start = sides.front().Start;
    qsizetype end = sides.back().End;
    if (ordered != sides.end()) {
      const TTextOrder& order = *(ordered->Order ? ordered->Order : ordered->NewTextOrder);
      for (size_t i = sides.size(); i-- > 0;) {
        const TPart& side = sides[i];
        if (side.Order && side.Order->Notation.HasDecimalComma != order.Notation.HasDecimalComma)
          end += InsertCall("number_in_", *side.Order, side.Start, side.End);
        if (i == 0) continue;
        // Makes the operator between two sides a text.
        end += Insert(side.Start, u"\f',\f");
        end += Insert(sides[i - 1].End, u"\f,'\f");
      }
      end += InsertCall("is_in_order_", order, start, end);
    }
    Level().Previous = {{}, start, end};
  }

  // Returns the number of added characters.
  qsizetype Insert(qsizetype position, QStringView text) {
    FText.insert(position, text);
    return text.size();
  }

  // Puts a part of the text into the parentheses of a function. Returns the number of added
  // characters.
  qsizetype InsertCall(const char* function, const TTextOrder& order, qsizetype start,
                       qsizetype end) {
    const qsizetype size = FText.size();
    FText.insert(end, u"\f)"_s)
        .insert(start, Separated(start, FunctionName(function, order) + u"(\f"_s));
    return FText.size() - size;
  }

  // Returns the name of a function with a space if a word stands directly before it, as in
  // "AND[price] > 5".
  QString Separated(qsizetype position, const QString& function) const {
    const bool isBehindWord = position > 0 && FText[position - 1].isLetterOrNumber();
    return isBehindWord ? u'\f' + function : function;
  }

  void OpenLevel(const QString& token) {
    if (token != u"("_s && Level().HasOperand) EndExpression();
    BeginOperand();
    const QString function = std::exchange(Level().Name, {});
    const bool isList = token == u"("_s && function.isEmpty();
    FText += token;
    TLevel inner{.Function = function,
                 .IsSoughtList = isList && Level().IsSought,
                 .IsResult = token == u"("_s};
    // Joins can have parentheses, and the name of a query can have a list of its columns.
    inner.IsTableNext = isList && Level().IsTableNext;
    if (inner.IsTableNext) inner.List = TList::Tables;
    if ((!isList && Level().List == TList::Queries) || ChangesText(function) ||
        FormatsValues(function))
      inner.List = TList::Results;
    FLevels.push_back(std::move(inner));
  }

  void CloseLevel(const QString& token) {
    EndExpression();
    EndItem();
    const TLevel inner = std::move(Level());
    FLevels.pop_back();
    FText += token;
    TLevel& level = Level();
    const QString& function = inner.Function;
    if (level.IsTableNext && function.isEmpty()) {
      if (inner.List == TList::Tables)
        level.Scope.AddTables(inner.Scope);
      else
        level.Scope.AddTable({.Columns = inner.Scope.Results()});
    } else if (level.List == TList::Queries) {
      EndQuery(inner);
    }
    level.Operand.End = FText.size();
    level.HasOperand = true;
    if (level.HasWindow) return;
    static_cast<TQueryColumn&>(level.Operand) = {.Order = inner.Order};
    if (ChangesText(function) && !inner.Scope.Results().empty())
      EndChangedText(inner.Scope.Results());
    else if (function.isEmpty() ? inner.HasList
                                : !ReadsNumbers(function) && !ReturnsAnArgument(function))
      level.IsNewText = true;
  }

  // Tells what the operand is after a function that changes a text.
  void EndChangedText(const std::vector<TQueryColumn>& arguments) {
    const TQueryColumn& text = arguments.front();
    TPart& operand = Level().Operand;
    operand.Order = OrderAfterReplace(arguments, text.Order);
    const TTextOrder* const before =
        text.Order ? text.Order : (text.NewTextOrder ? text.NewTextOrder : FUsualOrder);
    const TTextOrder* const after = OrderAfterReplace(arguments, before);
    operand.NewTextOrder = after ? after : before;
  }

  // Takes over the results of a query behind WITH. A list of their names can come before it.
  void EndQuery(const TLevel& inner) {
    TQueryTable& query = Level().Query;
    const std::vector<TQueryColumn> names = std::exchange(query.Columns, inner.Scope.Results());
    if (!inner.Function.isEmpty()) return;
    for (size_t i = 0; i < std::min(names.size(), query.Columns.size()); ++i)
      query.Columns[i].Name = names[i].Name;
    FTables[query.Name] = query.Columns;
  }

  const QStringList FTokens;
  QHash<QString, std::vector<TQueryColumn>> FTables;  // by their names in lower case
  const TTextOrder* FUsualOrder = nullptr;            // for parameters
  int FDepth = 0;                                     // the number of queries inside each other
  QString FText;
  std::vector<TLevel> FLevels{1};
};

}  // namespace

QString SqliteQuery(const QString& query, const TTableOrders& tables) {
  const bool hasTexts = std::ranges::any_of(tables, &TColumnOrders::Usual);
  if (!hasTexts && !query.contains(u'&')) return query;
  static const QRegularExpression token(
      uR"(\s+|--[^\n]*|/\*.*?(?:\*/|\z)|x?'(?:[^']++|'')*+'|"(?:[^"]++|"")*+"|`[^`]*`|\[[^\]]*\]|)"
      uR"(COLLATE\s+\w+|(?:ROWS|RANGE|GROUPS)\s+BETWEEN\b|DISTINCT\s+FROM\b|)"
      uR"(\.?\d[\w.]*(?:(?<=e)[+-]\d+)?|[:@]?(?:[\w$]|[^\x00-\x7F])+|)"
      uR"(<=|>=|<>|!=|==|<<|>>|->>|->|\|\||.)"_s,
      QRegularExpression::DotMatchesEverythingOption | QRegularExpression::CaseInsensitiveOption |
          QRegularExpression::UseUnicodePropertiesOption);
  QStringList tokens;
  for (const QRegularExpressionMatch& match : token.globalMatch(query)) tokens += match.captured();
  return TQueryWriter(std::move(tokens), tables).Text();
}

QString OriginalName(const QString& column) {
  static const QRegularExpression added(
      uR"(\f?\w+\(\f|\f(?:,'\f|',\f|\)|1e0/| COLLATE \w+\f|'([\d.]+)'))"_s);
  return QString(column).replace(added, u"\\1"_s);
}

}  // namespace orv
