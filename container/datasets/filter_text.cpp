#include "container/datasets/filter_text.h"

#include <algorithm>

#include "container/datasets/error.h"

namespace orv {
namespace {

bool IsWordCharacter(QChar c) {
  return c.isLetterOrNumber() || QStringView(u"_.+-").contains(c);
}

class TFilterReader {
 public:
  explicit TFilterReader(const QString& text) : FText(text) {}

  std::vector<TFilterTerm> Read() {
    std::vector<TFilterTerm> terms;
    SkipSpaces();
    if (AtEnd()) return terms;
    do {
      while (Take(u"(")) ++FOpen;
      terms.push_back(ReadTerm());
      while (Take(u")")) --FOpen;
    } while (Take(u"AND"));
    if (!AtEnd() || FOpen != 0) Fail();
    return terms;
  }

 private:
  TFilterTerm ReadTerm() {
    const qsizetype equals = FText.indexOf('=', FPosition);
    if (equals < 0) Fail();
    TFilterTerm term{FText.sliced(FPosition, equals - FPosition).trimmed(), {}};
    FPosition = equals + 1;
    SkipSpaces();
    if (!AtEnd() && FText[FPosition] == '\'') {
      term.Value = ReadQuoted();
    } else {
      const qsizetype begin = FPosition;
      while (!AtEnd() && IsWordCharacter(FText[FPosition])) ++FPosition;
      if (begin == FPosition) Fail();
      term.Value = FText.sliced(begin, FPosition - begin);
    }
    return term;
  }

  QString ReadQuoted() {
    QString value;
    for (;;) {
      const qsizetype quote = FText.indexOf('\'', FPosition + 1);
      if (quote < 0) Fail();
      value += FText.sliced(FPosition + 1, quote - FPosition - 1);
      FPosition = quote + 1;
      if (AtEnd() || FText[FPosition] != '\'') return value;
      value += '\'';
    }
  }

  bool Take(QStringView token) {
    SkipSpaces();
    if (!QStringView(FText).sliced(FPosition).startsWith(token, Qt::CaseInsensitive)) return false;
    FPosition += token.size();
    SkipSpaces();
    return true;
  }

  void SkipSpaces() {
    while (!AtEnd() && FText[FPosition].isSpace()) ++FPosition;
  }
  bool AtEnd() const { return FPosition >= FText.size(); }
  [[noreturn]] void Fail() const {
    throw EDataSetError(QStringLiteral("The filter \"%1\" cannot be understood").arg(FText));
  }

  const QString& FText;
  qsizetype FPosition = 0;
  int FOpen = 0;
};

}  // namespace

std::vector<TFilterTerm> ParseFilter(const QString& text) {
  return TFilterReader(text).Read();
}

QString FilterValue(const QString& value) {
  if (!value.isEmpty() && std::ranges::all_of(value, IsWordCharacter)) return value;
  return '\'' + QString(value).replace('\'', QStringLiteral("''")) + '\'';
}

}  // namespace orv
