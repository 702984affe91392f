#include "common/text/check_digits.h"

#include "base/ascii.h"

namespace orv::TzelUtils {

int Modulo11(QStringView text) {
  int sum = 0;
  for (qsizetype i = 0; i < text.size(); ++i) {
    const char16_t code = text[i].unicode();
    if (!base::IsDigit(code)) return -1;
    sum = (sum + (code - u'0') * static_cast<int>((i + 1) % 11)) % 11;
  }
  return sum;
}

QChar Modulo43(QStringView text) {
  constexpr QStringView kAlphabet = u"0123456789ABCDEFGHIJKLMNOPQRSTUVWXYZ-. $/+%";
  qsizetype sum = 0;
  for (const QChar character : text) {
    const qsizetype position = kAlphabet.indexOf(character);
    if (position > 0) sum += position;
  }
  return kAlphabet[sum % kAlphabet.size()];
}

}  // namespace orv::TzelUtils
