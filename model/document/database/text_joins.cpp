#include "model/document/database/text_joins.h"

#include <sqlite3.h>

#include <QRegularExpression>
#include <QSet>
#include <span>
#include <vector>

#include "model/document/database/sqlite_backend.h"
#include "model/document/values/value_text.h"

namespace orv {

using namespace Qt::StringLiterals;

namespace {

// Rewrites each expression that holds "&", once its end is found:
//
//   SELECT code & ' ' & price * 2   ->   SELECT joined_texts(code , ' ' , price * 2 )
//
// Calculations bind tighter than "&", comparisons less, as in the databases that know it.
class TJoinWriter {
 public:
  void Add(const QString& token) {
    static const QSet<QString> keywords{
        u"SELECT"_s, u"DISTINCT"_s, u"ALL"_s,    u"FROM"_s,     u"JOIN"_s, u"ON"_s, u"WHERE"_s,
        u"AND"_s,    u"OR"_s,       u"NOT"_s,    u"LIKE"_s,     u"IN"_s,   u"IS"_s, u"BETWEEN"_s,
        u"BY"_s,     u"HAVING"_s,   u"WHEN"_s,   u"THEN"_s,     u"ELSE"_s, u"AS"_s, u"UNION"_s,
        u"LIMIT"_s,  u"OFFSET"_s,   u"EXCEPT"_s, u"INTERSECT"_s};
    const QString word = token.toUpper();
    if (token.front().isSpace()) {
      FText += token;
    } else if (token.startsWith(u"--") || token.startsWith(u"/*")) {
      FText += u' ';
    } else if (token == u"&"_s && Level().HasOperand) {
      FText += u',';
      Level().HasOperand = false;
      Level().HasJoin = true;
    } else if (token == u"("_s || word == u"CASE"_s) {
      if (token != u"("_s && Level().HasOperand) EndExpression();
      BeginExpression();
      FText += token;
      FLevels.push_back({});
    } else if ((token == u")"_s || word == u"END"_s) && FLevels.size() > 1) {
      EndExpression();
      FLevels.pop_back();
      FText += token;
      Level().HasOperand = true;
    } else if (u"+-*/%.|"_s.contains(token)) {
      BeginExpression();
      FText += token;
      Level().HasOperand = false;
    } else if (keywords.contains(word) || u",;=<>!"_s.contains(token)) {
      EndExpression();
      FText += token;
    } else {
      // Two operands follow each other without an operator, so the second begins something new,
      // such as an alias.
      if (Level().HasOperand) EndExpression();
      BeginExpression();
      FText += token;
      Level().HasOperand = true;
    }
  }

  QString Text() {
    EndExpression();
    return FText;
  }

 private:
  // The state between two parentheses, or between CASE and END.
  struct TLevel {
    qsizetype Start = -1;  // where the current expression begins
    bool HasOperand = false;
    bool HasJoin = false;
  };

  TLevel& Level() { return FLevels.back(); }

  void BeginExpression() {
    if (Level().Start < 0) Level().Start = FText.size();
  }

  void EndExpression() {
    if (Level().HasJoin) {
      FText.insert(Level().Start, u"joined_texts("_s);
      FText += u')';
    }
    Level() = {};
  }

  QString FText;
  std::vector<TLevel> FLevels{1};
};

}  // namespace

QString WithTextJoins(const QString& statement) {
  if (!statement.contains(u'&')) return statement;
  static const QRegularExpression token(
      uR"(\s+|--[^\n]*|/\*.*?\*/|'(?:[^']|'')*'|"(?:[^"]|"")*"|`[^`]*`|\[[^\]]*\]|[:@]?[\w$]+|.)"_s,
      QRegularExpression::DotMatchesEverythingOption |
          QRegularExpression::UseUnicodePropertiesOption);
  TJoinWriter writer;
  for (const QRegularExpressionMatch& match : token.globalMatch(statement))
    writer.Add(match.captured());
  return writer.Text();
}

void AddTextJoins(const QSqlDatabase& database) {
  constexpr int kAnyCount = -1;
  sqlite3_create_function(
      SqliteHandle(database), "joined_texts", kAnyCount, SQLITE_UTF8 | SQLITE_DETERMINISTIC,
      nullptr,
      [](sqlite3_context* context, int count, sqlite3_value** values) {
        QByteArray joined;
        for (sqlite3_value* const value : std::span(values, count)) {
          if (sqlite3_value_type(value) == SQLITE_FLOAT)
            joined += ValueText(sqlite3_value_double(value)).toUtf8();
          else
            joined += reinterpret_cast<const char*>(sqlite3_value_text(value));
        }
        sqlite3_result_text(context, joined, static_cast<int>(joined.size()), SQLITE_TRANSIENT);
      },
      nullptr, nullptr);
}

}  // namespace orv
