#include "packages/aux/script_merge/vbscript/lexer.h"

#include <QHash>
#include <QRegularExpression>

namespace orv::vbs {
namespace {

using namespace Qt::StringLiterals;
using enum TToken::TKind;

bool IsKeyword(const QString& word) {
  static const QStringList kKeywords =
      u"and byref byval call case class const dim do each else elseif end eqv exit for function if "
      "imp in is loop mod new next not on option or private public redim resume select set sub "
      "then "
      "to until wend while with xor"_s.split(u' ');
  return kKeywords.contains(word);
}

TToken Word(const QString& written, bool isMember) {
  static const QHash<QString, TValue> kLiterals{{u"true"_s, true},
                                                {u"false"_s, false},
                                                {u"empty"_s, TEmpty()},
                                                {u"null"_s, TNull()},
                                                {u"nothing"_s, TObject()}};
  const QString word = written.toLower();
  if (!isMember && kLiterals.contains(word)) return {Literal, {}, kLiterals[word]};
  return {!isMember && IsKeyword(word) ? Keyword : Name, word, written};
}

TValue Number(QString text, TPlace place) {
  const bool isLong = text.endsWith(u'&');
  if (isLong) text.chop(1);
  const std::optional<double> number = ParseNumber(text);
  if (!number) FailInSyntax(kInvalidNumber, place);
  // Hexadecimal and octal numbers up to &HFFFF are signed 16-bit integers.
  if (text.startsWith(u'&'))
    return !isLong && *number >= 0 && *number <= UINT16_MAX
               ? int32_t{static_cast<int16_t>(static_cast<int>(*number))}
               : Whole(*number);
  return std::ranges::all_of(text, [](QChar c) { return c.isDigit(); }) ? Whole(*number) : *number;
}

// Appends the line's tokens; false when the statement continues in the next line.
bool TokenizeLine(const QString& line, int lineNumber, std::vector<TToken>& tokens) {
  enum { kWord = 2, kNumber, kText, kDate, kSign, kContinuation, kComment };
  static const QRegularExpression kToken(
      uR"(\s*+((\p{L}[\p{L}\d_]*+)|((?:\d++\.?\d*+|\.\d++)(?:e[-+]?\d++)?|&h[\da-f]++&?|&o[0-7]++&?))"
      uR"(|("(?:[^"]++|"")*+")|#([^#]*+)#|(<>|<=|>=|[-+*/\\^&=<>(),.:])|(_\s*+$)|('|$)|.))"_s,
      QRegularExpression::CaseInsensitiveOption);
  for (qsizetype end = 0;;) {
    // The text was checked before. Checking it again at each token would take quadratic time.
    const auto match = kToken.match(line, end, QRegularExpression::NormalMatch,
                                    QRegularExpression::AnchorAtOffsetMatchOption |
                                        QRegularExpression::DontCheckSubjectStringMatchOption);
    const QString text = match.captured(1);
    const TPlace place{lineNumber, static_cast<int>(match.capturedStart(1))};
    const bool isMember = !tokens.empty() && tokens.back().Text == u".";
    if (match.hasCaptured(kContinuation)) return false;
    if (match.hasCaptured(kComment) ||
        (!isMember && text.compare(u"rem", Qt::CaseInsensitive) == 0)) {
      tokens.push_back({EndOfLine, {}, {}, {lineNumber, static_cast<int>(end)}});
      return true;
    }

    TToken token{Literal};
    if (match.hasCaptured(kWord)) {
      token = Word(text, isMember);
    } else if (match.hasCaptured(kNumber)) {
      token.Value = Number(text, place);
    } else if (match.hasCaptured(kText)) {
      token.Value = text.sliced(1, text.size() - 2).replace(u"\"\""_s, u"\""_s);
    } else if (match.hasCaptured(kDate)) {
      const std::optional<TDate> date = ParseDateLiteral(match.captured(kDate));
      if (!date) FailInSyntax(kSyntaxError, place);
      token.Value = *date;
    } else if (match.hasCaptured(kSign)) {
      token = {Sign, text};
    } else {
      FailInSyntax(text == u"\"" ? kUnterminatedString : kInvalidCharacter, place);
    }
    token.Place = place;
    token.FollowsBlank = place.Column > end;
    tokens.push_back(std::move(token));
    end = match.capturedEnd();
  }
}

}  // namespace

std::vector<TToken> Tokenize(const QString& script) {
  // An unpaired surrogate is replaced, because regular expressions reject such a text.
  QString text = script.isValidUtf16() ? script : QString::fromUtf8(script.toUtf8());
  std::vector<TToken> tokens;
  int lineNumber = 0;
  bool hasEnded = true;
  for (const QString& line : text.replace(u"\r\n"_s, u"\n"_s).replace(u'\r', u'\n').split(u'\n'))
    hasEnded = TokenizeLine(line, ++lineNumber, tokens);
  if (!hasEnded) tokens.push_back({EndOfLine, {}, {}, {lineNumber, 0}});
  tokens.push_back({EndOfScript, {}, {}, tokens.back().Place});
  return tokens;
}

}  // namespace orv::vbs
