#include "common/text/number_bases.h"

#include <array>

#include "common/text/digit.h"

namespace orv::TzelUtils {
namespace {

constexpr char kLetters[] = "ABCDEFGHIJKLMNOPQRSTUVWXYZ";
constexpr char kDigitsAndLetters[] = "0123456789ABCDEFGHIJKLMNOPQRSTUVWXYZ";

QString ToText(uint64_t value, unsigned radix, const char* digits) {
  std::array<char, 64> buffer;
  char* const end = buffer.data() + buffer.size();
  char* first = end;
  do {
    *--first = digits[value % radix];
    value /= radix;
  } while (value != 0);
  return QString::fromLatin1(first, end - first);
}

QString WithSign(int64_t value, QString (*toText)(uint64_t)) {
  const auto bits = static_cast<uint64_t>(value);
  return value < 0 ? u'-' + toText(-bits) : toText(bits);
}

}  // namespace

QString UIntToAlpha(uint64_t value) {
  return ToText(value, 26, kLetters);
}
QString UIntToAlphaNum(uint64_t value) {
  return ToText(value, 36, kDigitsAndLetters);
}
QString UIntToHex(uint64_t value) {
  return ToText(value, 16, kDigitsAndLetters);
}
QString IntToAlpha(int64_t value) {
  return WithSign(value, UIntToAlpha);
}
QString IntToAlphaNum(int64_t value) {
  return WithSign(value, UIntToAlphaNum);
}

QString ConvertValueToStr(uint64_t value, TzelNumberBase base) {
  switch (base) {
    case TzelNumberBase::zelnbAlpha:
      return UIntToAlpha(value);
    case TzelNumberBase::zelnbAlphaNumeric:
      return UIntToAlphaNum(value);
    case TzelNumberBase::zelnbHexa:
      return UIntToHex(value);
    case TzelNumberBase::zelnbDecimal:
      break;
  }
  return QString::number(value);
}

uint64_t AlphaStrToUInt(QStringView text) {
  uint64_t value = 0;
  for (const QChar character : text) value = value * 26 + character.unicode() - u'A';
  return value;
}

uint64_t AlphaNumStrToUInt(QStringView text) {
  uint64_t value = 0;
  for (const QChar character : text) {
    const char16_t code = character.unicode();
    value = value * 36 + code - (code > u'9' ? u'A' - 10 : u'0');
  }
  return value;
}

uint64_t StrToUInt64(QStringView text, uint64_t defaultValue) {
  while (!text.isEmpty() && text[0] > u'\0' && text[0] <= u' ') text = text.mid(1);
  const unsigned radix = text.startsWith(u'$') ? 16 : 10;
  if (radix == 16) text = text.mid(1);
  if (text.isEmpty() || DigitValue(text[0]) >= radix) return defaultValue;
  uint64_t value = 0;
  for (const QChar character : text) {
    const unsigned digit = DigitValue(character);
    if (digit >= radix) break;
    value = value * radix + digit;
  }
  return value;
}

bool StrHasHexPrefix(QStringView text) {
  return text.startsWith(u'$') || text.startsWith(u"0x", Qt::CaseInsensitive);
}

uint64_t ConvertValueToInt(const QString& value, TzelNumberBase base) {
  switch (base) {
    case TzelNumberBase::zelnbAlpha:
      return AlphaStrToUInt(value);
    case TzelNumberBase::zelnbAlphaNumeric:
      return AlphaNumStrToUInt(value);
    case TzelNumberBase::zelnbHexa: {
      QStringView digits = QStringView(value).trimmed();
      if (StrHasHexPrefix(digits)) digits = digits.mid(digits[0] == u'$' ? 1 : 2);
      return StrToUInt64(QString(u'$' + digits.toString()), 0);
    }
    case TzelNumberBase::zelnbDecimal:
      break;
  }
  return StrToUInt64(value, 0);
}

}  // namespace orv::TzelUtils
