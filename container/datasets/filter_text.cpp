#include "container/datasets/filter_text.h"

#include <QRegularExpression>
#include <algorithm>
#include <iterator>

#include "common/text/translate.h"
#include "container/datasets/error.h"

namespace orv {
namespace {

bool IsWordCharacter(QChar c) {
  return c.isLetterOrNumber() || QStringView(u"_.+-").contains(c);
}

TComparison ComparisonOf(const QString& sign) {
  using enum TComparison;
  constexpr std::pair<QStringView, TComparison> kSigns[] = {
      {u"=", Equal},        {u"<>", NotEqual}, {u"<", Less},
      {u"<=", LessOrEqual}, {u">", Greater},   {u">=", GreaterOrEqual}};
  const auto* const found =
      std::ranges::find(kSigns, sign, &std::pair<QStringView, TComparison>::first);
  return found == std::end(kSigns) ? Like : found->second;
}

// Returns whether the character may be part of a value without quotes, such as 19,99 or 24.12.31.
bool CanBePlain(QChar character) {
  return !character.isSpace() && !QStringView(u"()[]'=<>").contains(character);
}

class TFilterReader {
 public:
  explicit TFilterReader(const QString& text) : FText(text) {}

  TFilterAlternatives Read() {
    SkipSpaces();
    if (AtEnd()) return {};
    TFilterAlternatives alternatives = ReadAlternatives();
    if (!AtEnd()) Fail();
    return alternatives;
  }

 private:
  TFilterAlternatives ReadAlternatives() {
    TFilterAlternatives alternatives = ReadJoined();
    while (Take(u"OR")) std::ranges::move(ReadJoined(), std::back_inserter(alternatives));
    return alternatives;
  }

  // Combines conditions joined by AND. For example, (A OR B) AND (C OR D) has four alternatives.
  TFilterAlternatives ReadJoined() {
    constexpr size_t kMostAlternatives = 1000;
    TFilterAlternatives alternatives = ReadOperand();
    while (Take(u"AND")) {
      const TFilterAlternatives left = std::exchange(alternatives, {});
      const TFilterAlternatives right = ReadOperand();
      if (left.size() * right.size() > kMostAlternatives) Fail();
      for (const std::vector<TFilterTerm>& added : right) {
        for (std::vector<TFilterTerm> terms : left) {
          std::ranges::copy(added, std::back_inserter(terms));
          alternatives.push_back(std::move(terms));
        }
      }
    }
    return alternatives;
  }

  TFilterAlternatives ReadOperand() {
    constexpr int kDeepest = 100;
    if (!Take(u"(")) return {{ReadTerm()}};
    if (++FDepth > kDeepest) Fail();
    TFilterAlternatives alternatives = ReadAlternatives();
    if (!Take(u")")) Fail();
    --FDepth;
    return alternatives;
  }

  TFilterTerm ReadTerm() {
    static const QRegularExpression start(
        R"((?:\[([^\]]+)\]|([^=<>']+?))\s*(=|<>|<=|<|>=|>|\bLIKE\b)\s*)",
        QRegularExpression::CaseInsensitiveOption);
    const QRegularExpressionMatch match =
        start.match(FText, FPosition, QRegularExpression::NormalMatch,
                    QRegularExpression::AnchorAtOffsetMatchOption);
    if (!match.hasMatch()) Fail();
    FPosition = match.capturedEnd();
    TFilterTerm term{match.captured(1) + match.captured(2), {}, ComparisonOf(match.captured(3))};
    if (!AtEnd() && FText[FPosition] == '\'') {
      term.Value = ReadQuoted();
    } else {
      const qsizetype begin = FPosition;
      while (!AtEnd() && CanBePlain(FText[FPosition])) ++FPosition;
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
    throw EDataSetError(
        Tr("The filter \"%1\" cannot be understood. An example: City = York").arg(FText));
  }

  const QString& FText;
  qsizetype FPosition = 0;
  int FDepth = 0;
};

}  // namespace

TFilterAlternatives ParseFilter(const QString& text) {
  return TFilterReader(text).Read();
}

QString FilterValue(const QString& value) {
  if (!value.isEmpty() && std::ranges::all_of(value, IsWordCharacter)) return value;
  return '\'' + QString(value).replace('\'', QStringLiteral("''")) + '\'';
}

}  // namespace orv
