#include "common/text/integer_text.h"

#include <limits>

#include "common/text/digit.h"

namespace orv::TzelUtils {
namespace {

bool TakePrefix(QStringView& text, QStringView prefix) {
  if (!text.startsWith(prefix, Qt::CaseInsensitive)) return false;
  text = text.mid(prefix.size());
  return true;
}

}  // namespace

std::optional<int32_t> ParseInt32(QStringView text) {
  while (text.startsWith(u' ')) text = text.mid(1);
  const bool negative = TakePrefix(text, u"-");
  if (!negative) TakePrefix(text, u"+");
  const bool hexadecimal =
      TakePrefix(text, u"$") || TakePrefix(text, u"0x") || TakePrefix(text, u"x");

  constexpr int64_t kMost = std::numeric_limits<int32_t>::max();
  const int64_t most = hexadecimal ? std::numeric_limits<uint32_t>::max() : kMost + negative;
  const unsigned radix = hexadecimal ? 16 : 10;
  int64_t value = 0;
  for (const QChar character : text) {
    const unsigned digit = DigitValue(character);
    if (digit >= radix) return std::nullopt;
    value = value * radix + digit;
    if (value > most) return std::nullopt;
  }
  if (text.isEmpty()) return std::nullopt;
  return static_cast<int32_t>(negative ? -value : value);
}

}  // namespace orv::TzelUtils
