#include "model/objects/barcodes/construction/gs1_dates.h"

#include <QDateTime>
#include <QRegularExpression>

#include "base/one_of.h"
#include "common/text/text_utils.h"
#include "model/document/values/value_text.h"

namespace orv {

using namespace Qt::StringLiterals;

namespace {

// How many digits a date has.
enum TLength { kNoDate = 0, kDay = 6, kHour = 8, kMinute = 10, kSecond = 12 };

TLength LengthOf(const QString& ai) {
  if (base::IsOneOf(ai, u"11", u"12", u"13", u"15", u"16", u"17", u"4326", u"7006", u"7007"))
    return kDay;
  if (base::IsOneOf(ai, u"4324", u"4325", u"7003")) return kMinute;
  return ai == u"8008" ? kSecond : kNoDate;
}

// Day 0 stands for the whole month. Elements with a time do not have it.
bool IsDay(const QString& digits, int firstDay) {
  const auto number = [&](int at) { return digits.mid(at, 2).toInt(); };
  return number(4) >= firstDay &&
         QDate(2000 + number(0), number(2), std::max(number(4), 1)).isValid();
}

bool IsTime(const QString& digits) {
  return QTime::fromString(digits.leftJustified(kSecond - kDay, u'0'), u"HHmmss").isValid();
}

// Reads a month such as "12/2028" or "2028-12". The result is invalid for any other text.
QDate MonthOf(const QString& text) {
  static const QRegularExpression pattern(
      uR"(\A\s*(?:(?<m>\d\d?)[./-](?<y>\d{4})|(?<y2>\d{4})[./-](?<m2>\d\d?))\s*\z)"_s);
  const QRegularExpressionMatch match = pattern.match(text);
  const auto number = [&](const char* group, const char* other) {
    return (match.captured(group) + match.captured(other)).toInt();
  };
  return {number("y", "y2"), number("m", "m2"), 1};
}

}  // namespace

QString GS1DateFormat(const QString& ai) {
  switch (LengthOf(ai)) {
    case kDay:
      return u"yymmdd"_s;
    case kMinute:
      return u"yymmddH024nn"_s;
    case kSecond:
      return u"yymmddH024nnss"_s;
    default:
      return {};
  }
}

bool IsGS1Date(const QString& ai, const QString& text) {
  const TLength length = LengthOf(ai);
  if (length == kNoDate || TzelUtils::OnlyDigits(text) != text) return false;
  if (length == kDay) {
    // A harvest can have a first and a last day.
    const bool isPeriod = ai == u"7007" && text.size() == 2 * kDay;
    return isPeriod ? IsDay(text.first(kDay), 1) && IsDay(text.last(kDay), 1)
                    : text.size() == kDay && IsDay(text, 0);
  }
  // The time of production can lack minutes and seconds.
  const bool fits =
      text.size() == length || (length == kSecond && base::IsOneOf(text.size(), kHour, kMinute));
  if (!fits || !IsDay(text, 1)) return false;
  // A delivery at any time of the day has 9999.
  return IsTime(text.sliced(kDay)) || (ai.startsWith(u"432") && text.endsWith(u"9999"));
}

QString GS1DateOf(const QString& ai, const QVariant& value, const TFormatSettings& format,
                  bool isFromRecord) {
  const TLength length = LengthOf(ai);
  if (length == kNoDate) return {};
  const QString pattern = u"yyMMddHHmmss"_s.left(length);
  // Text files and prompts return dates as texts, and some databases return them as numbers.
  const bool isWritten = value.typeId() == QMetaType::QString || IsNumberType(value.metaType());
  const QString text = isWritten ? value.toString() : QString();
  if (IsGS1Date(ai, text.trimmed())) return text.trimmed();
  if (const QDate month = MonthOf(text); month.isValid() && length == kDay)
    return month.toString(u"yyMM'00'"_s);
  const QDateTime moment =
      (isWritten ? ValueOf(text, QMetaType::fromType<QDateTime>(), format) : value).toDateTime();
  // Records often store a day as its midnight. Users can mean midnight, and then type "00:00".
  const bool isTyped = !isFromRecord && value.toString().count(u':') == 1;
  const bool isDay = moment.time() == QTime(0, 0) && !isTyped;
  if (!isDay || length != kMinute) return moment.toString(pattern);
  // A delivery can have any time of the day, but goods would expire at its beginning.
  return ai == u"7003" ? QString() : moment.toString(u"yyMMdd'9999'"_s);
}

}  // namespace orv
