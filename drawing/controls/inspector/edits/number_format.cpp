#include "drawing/controls/inspector/edits/number_format.h"

#include <QLocale>
#include <charconv>
#include <cmath>

#include "base/ascii.h"

namespace orv {

QString FormatFloat(const QString& format, TExtended value) {
  const QString places = format.section(u'.', 1);
  const qsizetype fixed = places.count(u'0');
  const int decimals = static_cast<int>(fixed + places.count(u'#'));
  // Halves go away from zero, as people expect; to_chars alone would take them to the even digit.
  const TExtended scale = std::pow(10.0L, decimals);
  const TExtended rounded = value == std::trunc(value) ? value : std::round(value * scale) / scale;
  std::string digits(std::numeric_limits<TExtended>::max_exponent10 + decimals + 4, '\0');
  const char* const end =
      std::to_chars(digits.data(), digits.data() + digits.size(), rounded == 0 ? 0 : rounded,
                    std::chars_format::fixed, decimals)
          .ptr;
  QString text = QString::fromLatin1(digits.data(), end - digits.data());
  for (qsizetype left = decimals; left > fixed && text.endsWith(u'0'); --left) text.chop(1);
  if (text.endsWith(u'.')) text.chop(1);
  return text.replace(u'.', QLocale().decimalPoint());
}

std::optional<TExtended> ParseTypedNumber(QStringView text) {
  std::string plain;
  for (const QChar c : text) {
    const bool isKept = base::IsDigit(c.unicode()) || QStringView(u"-Ee").contains(c);
    if (!c.isSpace() && c != u'+') plain += isKept ? c.toLatin1() : '.';
  }
  if (plain.empty() || plain == "-" || plain == ".") return 0;
  TExtended value = 0;
  const char* const end = plain.data() + plain.size();
  const auto [stop, error] = std::from_chars(plain.data(), end, value);
  if (error != std::errc{} || stop != end) return {};
  return value;
}

}  // namespace orv
