#include "model/document/database/reading_statement.h"

#include <QRegularExpression>

#include "common/text/translate.h"
#include "container/datasets/error.h"

namespace orv {

using namespace Qt::StringLiterals;

namespace {

constexpr auto kIgnoreCase = QRegularExpression::CaseInsensitiveOption;

[[noreturn]] void Refuse() {
  throw EDataSetError(Tr("The connection is read-only: it runs a single query and nothing else"));
}

}  // namespace

void RequireQuery(const QString& statement) {
  // Comments are allowed before the statement. Excluded are comments that a server could execute
  // ("/*!") or take as nested.
  static const QRegularExpression query(
      uR"(^(?:[\s(]|--[^\r\n]*+\r?\n|/\*(?!M?!)(?:(?!/\*|\*/)[\s\S])*+\*/)*+(SELECT|WITH|VALUES|CALL)\b)"_s,
      kIgnoreCase);
  // A quoted name of the form U&"..." could hide one of these names in escape sequences.
  static const QRegularExpression harmful(
      uR"((OUTFILE|DUMPFILE|blob_export|lo_export|fts3_tokenizer|load_extension)\b|\bU&")"_s,
      kIgnoreCase);
  // Functions of PostgreSQL that run a text as another statement, some of them on a connection of
  // their own, or write files. A table may have such a name, and a view may call them. A comment is
  // possible here if the server and this program disagree on where a quoted text ends.
  static const QRegularExpression harmfulCall(
      uR"(\b((dblink|query_to_xml|crosstab|pg_file_)\w*|ts_stat|ts_rewrite|connectby|xpath_table))"
      uR"("?\s*(\(|--|/\*))"_s,
      kIgnoreCase);
  if (!statement.contains(query) || statement.contains(harmful) || statement.contains(harmfulCall))
    Refuse();
}

void RequireSingleStatement(const QString& statement) {
  static const QRegularExpression end(uR"([\s;]+$)"_s);
  static const QRegularExpression quoted(uR"('[^']*'|"[^"]*")"_s);
  // If a statement contains one of these, servers may disagree on where a quoted text ends.
  static const QRegularExpression doubtful(uR"([;$#`\[]|--|/\*)"_s);
  QString text = QString(statement).remove(end);
  if (text.contains(u';') && (text.contains(u'\\') || text.remove(quoted).contains(doubtful)))
    Refuse();
}

void RequireUsersProcedure(const QString& statement, const QString& currentDatabase) {
  static const QRegularExpression call(uR"(^[\s(]*CALL\b)"_s, kIgnoreCase);
  static const QRegularExpression procedure(
      uR"re(^[\s(]*CALL\s*(?:`([^`]+)`|"([^"]+)"|([\w$]+))\s*(\.?))re"_s,
      kIgnoreCase | QRegularExpression::UseUnicodePropertiesOption);
  if (!statement.contains(call)) return;
  const QRegularExpressionMatch match = procedure.match(statement);
  const QString schema = match.capturedLength(4) == 0
                             ? currentDatabase
                             : match.captured(1) + match.captured(2) + match.captured(3);
  const auto isSchema = [&](const char* name) {
    return schema.trimmed().compare(QLatin1String(name), Qt::CaseInsensitive) == 0;
  };
  if (!match.hasMatch() || isSchema("sys") || isSchema("mysql")) Refuse();
}

void RequireNoWordOfAnother(const QString& statement) {
  // Closing brackets within a name in brackets are doubled.
  static const QRegularExpression quoted(uR"('[^']*'|"[^"]*"|\[(?:[^\]]|\]\])*+\])"_s);
  // All these words are reserved, so a name that is equal to one must be in brackets. A number
  // needs no blank before the next word: "SELECT 1COMMIT".
  static const QRegularExpression beginning(
      uR"((?<![\w@#$])(?:[\d$][\w$]*?)?)"
      uR"((ALTER|BACKUP|BEGIN|CHECKPOINT|CLOSE|COMMIT|CREATE|DBCC|DEALLOCATE|DECLARE|)"
      uR"(DELETE|DENY|DROP|DUMP|EXEC|EXECUTE|GOTO|GRANT|IF|INSERT|KILL|LOAD|OPEN|PRINT|RAISERROR|)"
      uR"(RECONFIGURE|RESTORE|RETURN|REVERT|REVOKE|ROLLBACK|SAVE|SET|SETUSER|SHUTDOWN|TRUNCATE|)"
      uR"(UPDATE|UPDATETEXT|WAITFOR|WHILE|WRITETEXT)(?![\w@#$])|--|/\*)"_s,
      kIgnoreCase);
  if (QString(statement).replace(quoted, u" "_s).contains(beginning)) Refuse();
}

}  // namespace orv
