#include "common/text/escapes.h"

#include <algorithm>

#include "common/text/digit.h"
#include "common/text/integer_text.h"

namespace orv::TzelUtils {
namespace {

constexpr int kControlCharacters = 33;

char16_t EscapedCharacter(QStringView name) {
  const auto symbol = std::find_if(cstASCIISymbols.begin(), cstASCIISymbols.end(),
                                   [&](const char* known) { return name == QLatin1String(known); });
  if (symbol == cstASCIISymbols.end()) return static_cast<char16_t>(ParseInt32(name).value_or(0));
  const auto position = static_cast<int>(symbol - cstASCIISymbols.begin());
  return static_cast<char16_t>(position < kControlCharacters
                                   ? position
                                   : kFirstFunctionCharacter + position - kControlCharacters);
}

// Returns the character for a backslash followed by `character`, or 0 if there is none.
char16_t SimpleEscape(QChar character) {
  switch (character.unicode()) {
    case u'"':
    case u'\'':
    case u'?':
    case u'\\':
      return character.unicode();
    case u'a':
      return u'\a';
    case u'b':
      return u'\b';
    case u'f':
      return u'\f';
    case u'n':
      return u'\n';
    case u'r':
      return u'\r';
    case u't':
      return u'\t';
    case u'v':
      return u'\v';
    default:
      return 0;
  }
}

// Reads up to `most` digits at `position` and moves it behind them.
char16_t TakeDigits(QStringView text, qsizetype& position, unsigned radix, int most) {
  char16_t value = 0;
  for (int i = 0; i < most && position < text.size(); ++i, ++position) {
    const unsigned digit = DigitValue(text[position]);
    if (digit >= radix) break;
    value = static_cast<char16_t>(value * radix + digit);
  }
  return value;
}

}  // namespace

QString ParseForUnicodeChars(const QString& text) {
  constexpr QStringView kStart = u"[U:";
  QString result;
  qsizetype done = 0;
  for (;;) {
    const qsizetype start = text.indexOf(kStart, done);
    const qsizetype end = start < 0 ? -1 : text.indexOf(u']', start);
    if (end < 0) break;
    result += QStringView(text).mid(done, start - done);
    const qsizetype name = start + kStart.size();
    if (const char16_t character = EscapedCharacter(QStringView(text).mid(name, end - name)))
      result += QChar(character);
    done = end + 1;
  }
  return done == 0 ? text : result + text.mid(done);
}

QString StrEscapedToString(const QString& text) {
  QString result;
  result.reserve(text.size());
  for (qsizetype i = 0; i < text.size();) {
    const QChar character = text[i++];
    if (character != u'\\' || i == text.size()) {
      result += character;
      continue;
    }
    const QChar kind = text[i];
    if (const char16_t simple = SimpleEscape(kind)) {
      result += QChar(simple);
      ++i;
    } else if (DigitValue(kind) < 8) {
      result += QChar(TakeDigits(text, i, 8, 3));
    } else if (kind == u'x' && i + 1 < text.size() && DigitValue(text[i + 1]) < 16) {
      result += QChar(TakeDigits(text, ++i, 16, 2));
    } else {
      result += character;
      result += kind;
      ++i;
    }
  }
  return result;
}

}  // namespace orv::TzelUtils
