#include "plugins/tools/label_import/program/command_line.h"

#include "base/number_text.h"
#include "common/text/integer_text.h"

namespace orv {
namespace {

using enum TzelLineParserStatus;

constexpr double kLargestNumber = 20000;

TzelLineParserStatus StatusOf(QChar separator) {
  switch (separator.unicode()) {
    case u',':
      return lpsComma;
    case u':':
      return lpsColumn;
    case u';':
      return lpsSemiColumn;
    case u'[':
      return lpsSquareBracketOpened;
    case u']':
      return lpsSquareBracketClosed;
    default:
      return lpsEndOfLine;
  }
}

}  // namespace

QString TTokenizer::ReadUpTo(QStringView separators) {
  if (FStatus == lpsEndOfLine) return {};
  const qsizetype start = FPosition;
  QChar next;
  for (; FPosition < FText.size(); ++FPosition, next = {}) {
    next = FText.at(FPosition);
    if (next.isNull() || separators.contains(next)) break;
  }
  const QString field = FText.sliced(start, FPosition - start);
  FStatus = StatusOf(next);
  if (FStatus != lpsEndOfLine) ++FPosition;
  return field;
}

QStringList TTokenizer::FieldsUpToSemicolon() {
  QStringList fields;
  while (FStatus != lpsSemiColumn && FStatus != lpsEndOfLine) fields += NextField().trimmed();
  return fields;
}

double TCommandLine::Length(QStringView field) const {
  constexpr double kMillimetresPerInch = 25.4;
  return std::clamp(NumberOf(field) * (FInInches ? kMillimetresPerInch : 1), -kLargestNumber,
                    kLargestNumber);
}

double NumberOf(QStringView field) {
  const double number = base::ParseReal(field.toLatin1().toStdString()).value_or(0);
  return std::isnan(number) ? 0 : std::clamp(number, -kLargestNumber, kLargestNumber);
}

int IntegerOf(QStringView field, int otherwise) {
  return TzelUtils::ParseInt32(field.trimmed()).value_or(otherwise);
}

}  // namespace orv
