#include "container/datasets/sql_parameters.h"

#include <QRegularExpression>

namespace orv {

TSqlStatement ParseSqlParameters(const QString& statement) {
  static const QRegularExpression token(
      QStringLiteral(R"('[^']*'|"[^"]*"|`[^`]*`|\[[^\]]*\]|(--[^\n]*|/\*.*?\*/)|::|:(\w+))"),
      QRegularExpression::DotMatchesEverythingOption |
          QRegularExpression::UseUnicodePropertiesOption);
  TSqlStatement result;
  qsizetype copied = 0;
  for (const QRegularExpressionMatch& match : token.globalMatch(statement)) {
    const bool isParameter = match.hasCaptured(2);
    if (!isParameter && !match.hasCaptured(1)) continue;
    result.Text += QStringView(statement).sliced(copied, match.capturedStart() - copied);
    result.Text += isParameter ? '?' : ' ';
    copied = match.capturedEnd();
    if (isParameter) result.Parameters.append(match.captured(2));
  }
  result.Text += QStringView(statement).sliced(copied);
  return result;
}

}  // namespace orv
