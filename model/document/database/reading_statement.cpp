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
  // Comments may come first, but none that a server could run ("/*!") or take as nested.
  static const QRegularExpression query(
      uR"(^(?:[\s(]|--[^\r\n]*+\r?\n|/\*(?!M?!)(?:(?!/\*|\*/)[\s\S])*+\*/)*+(SELECT|WITH|VALUES|CALL)\b)"_s,
      kIgnoreCase);
  static const QRegularExpression harmful(
      uR"((OUTFILE|DUMPFILE|blob_export|lo_export|fts3_tokenizer)\b)"_s, kIgnoreCase);
  if (!statement.contains(query) || statement.contains(harmful)) Refuse();
}

void RequireSingleStatement(const QString& statement) {
  static const QRegularExpression end(uR"([\s;]+$)"_s);
  static const QRegularExpression quoted(uR"('[^']*'|"[^"]*")"_s);
  // With any of these, servers differ on where a quoted text ends.
  static const QRegularExpression doubtful(uR"([;$#`\[]|--|/\*)"_s);
  QString text = QString(statement).remove(end);
  if (text.contains(u';') && (text.contains(u'\\') || text.remove(quoted).contains(doubtful)))
    Refuse();
}

}  // namespace orv
