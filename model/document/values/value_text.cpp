#include "model/document/values/value_text.h"

#include <QDateTime>
#include <QRegularExpression>
#include <cmath>

#include "base/number_text.h"
#include "common/date_time/date_time_syntax.h"
#include "common/files/text_encoding.h"
#include "common/text/digit.h"

namespace orv {

using namespace Qt::StringLiterals;

namespace {

// Real numbers of this size or larger do not fit in 64 bits.
constexpr double kWholeLimit = 0x1p63;
// The number of reliable digits when a float is converted to a double.
constexpr int kFloatDigits = 7;
constexpr int kDoubleDigits = 15;

QString RealText(double value, int digits, const TFormatSettings& format) {
  QString text = QString::fromStdString(base::FormatReal(value, digits));
  if (format.DecimalSeparator != u"."_s) text.replace(u'.', format.DecimalSeparator);
  return text;
}

QString DateTimeText(const QDateTime& value, const TFormatSettings& format) {
  if (!value.isValid()) return {};
  const TzelDateTimeSyntaxParser parser(format);
  const bool isMidnight = value.time() == QTime(0, 0);
  return parser.FormatDateTime(isMidnight ? format.ShortDateFormat : parser.SystemFormat(), value);
}

QString TimeText(QTime value, const TFormatSettings& format) {
  if (!value.isValid()) return {};
  return TzelDateTimeSyntaxParser(format).FormatDateTime(
      u"tt"_s, QDateTime(QDate(2000, 1, 1), value, Qt::UTC));
}

// Returns the number with "." as its decimal separator. "3.49" is accepted in every country. The
// result is null if the separator could also group thousands.
QString WithDecimalPoint(QString text, const QString& decimalSign) {
  if (decimalSign != u","_s) text.replace(decimalSign, u"."_s);
  const QChar own = decimalSign == u","_s ? u',' : u'.';
  const QChar other = own == u',' ? u'.' : u',';
  const qsizetype signs = text.count(own) + text.count(other);
  if (signs == 0 || (signs == 1 && text.contains(own))) return text.replace(own, u'.');

  static const QRegularExpression grouped(
      QStringLiteral(R"(^\s*[-+]?[1-9]\d{0,2}([.,])\d{3}(\1\d{3})*((?!\1)[.,]\d*)?\s*$)"));
  if (const auto match = grouped.match(text); match.hasMatch())
    return signs == 1 ? QString() : text.remove(match.captured(1)).replace(u',', u'.');
  return signs == 1 ? text.replace(other, u'.') : QString();
}

bool TakePrefix(QStringView& text, QStringView prefix) {
  if (!text.startsWith(prefix, Qt::CaseInsensitive)) return false;
  text = text.sliced(prefix.size());
  return true;
}

std::optional<bool> TruthOf(const QString& text) {
  for (const bool value : {false, true})
    if (text.trimmed().compare(ValueText(value), Qt::CaseInsensitive) == 0) return value;
  const auto number = ParseWhole(text);
  return number ? std::optional(*number != 0) : std::nullopt;
}

std::optional<QTime> TimeOf(const QString& text) {
  static const QRegularExpression pattern(
      uR"(\A\s*([AP]M)?\s*(\d\d?)[:.](\d\d)(?:[:.](\d\d))?\s*([AP]M)?\s*\z)"_s,
      QRegularExpression::CaseInsensitiveOption);
  const QRegularExpressionMatch match = pattern.match(text);
  const QString half = (match.captured(1) + match.captured(5)).toUpper();
  int hour = match.captured(2).toInt();
  if (!half.isEmpty()) hour = hour % 12 + (half == u"PM"_s ? 12 : 0);
  const QTime time(hour, match.captured(3).toInt(), match.captured(4).toInt());
  return match.hasMatch() && time.isValid() ? std::optional(time) : std::nullopt;
}

// Two digits stand for the nearest year that ends with them.
int YearOf(const QString& digits) {
  const int year = digits.toInt();
  return digits.size() > 2 ? year : year + (QDate::currentDate().year() + 50 - year) / 100 * 100;
}

// Returns the order of day, month and year in the matched text, as the letters d, M and y.
QString DateOrder(const QRegularExpressionMatch& match, const QString& dateFormat) {
  if (match.capturedLength(1) == 4) return u"yMd"_s;
  // A date with dots starts with the day, unless the country itself writes dates with dots: then
  // its own order applies.
  const bool hasDots = match.capturedView(2) == u"." && !dateFormat.contains(u'.');
  return hasDots ? u"dMy"_s : dateFormat;
}

std::optional<QDateTime> DateTimeOf(const QString& text, const QString& dateFormat) {
  constexpr QStringView kCompact = u"yyyyMMdd";
  if (const QString trimmed = text.trimmed(); trimmed.size() == kCompact.size()) {
    const QDate day = QDate::fromString(trimmed, kCompact);
    if (day.isValid()) return day.startOfDay(Qt::UTC);
  }
  static const QRegularExpression pattern(
      uR"(\A\s*(\d+)([^\d\s])\D{0,2}(\d+)[^\d\s]\D{0,2}(\d+)\.?(?:[T\s]\s*(\S.*))?\z)"_s);
  const QRegularExpressionMatch match = pattern.match(text);
  const QString order = DateOrder(match, dateFormat);
  const auto part = [&](QChar letter) {
    constexpr int kGroups[] = {1, 3, 4};
    const auto isBefore = [&](QChar other) { return order.indexOf(other) < order.indexOf(letter); };
    return match.captured(kGroups[std::ranges::count_if(u"dMy"_s, isBefore)]);
  };
  const QDate day(YearOf(part(u'y')), part(u'M').toInt(), part(u'd').toInt());
  const auto time = match.hasCaptured(5) ? TimeOf(match.captured(5)) : QTime(0, 0);
  if (!match.hasMatch() || !day.isValid() || !time) return std::nullopt;
  return QDateTime(day, *time, Qt::UTC);
}

template <typename T>
QVariant OrNull(const std::optional<T>& value, QMetaType type) {
  return value ? QVariant(*value) : QVariant(type);
}

}  // namespace

const TFormatSettings& UserFormat() {
  static QLocale locale;
  static TFormatSettings format = TFormatSettings::FromLocale(locale);
  if (locale != QLocale()) {
    locale = QLocale();
    format = TFormatSettings::FromLocale(locale);
  }
  return format;
}

QString ValueText(const QVariant& value, const TFormatSettings& format) {
  if (value.isNull()) return {};
  switch (value.typeId()) {
    case QMetaType::Bool:
      return value.toBool() ? u"True"_s : u"False"_s;
    case QMetaType::Float:
      return RealText(value.toDouble(), kFloatDigits, format);
    case QMetaType::Double:
      return RealText(value.toDouble(), kDoubleDigits, format);
    case QMetaType::QDate:
      return DateTimeText(value.toDate().startOfDay(Qt::UTC), format);
    case QMetaType::QDateTime:
      return DateTimeText(value.toDateTime(), format);
    case QMetaType::QTime:
      return TimeText(value.toTime(), format);
    case QMetaType::QByteArray:
      return DecodeText(value.toByteArray(), DetectEncoding(value.toByteArray()));
    default:
      return value.toString();
  }
}

QString SqlText(const QVariant& value) {
  if (value.typeId() == QMetaType::QTime) return value.toTime().toString(u"HH:mm:ss");
  return value.toDateTime().toString(u"yyyy-MM-dd HH:mm:ss").remove(u" 00:00:00"_s);
}

bool IsNumberType(QMetaType type) {
  using T = QMetaType;
  // The numeric types. MariaDB returns booleans as Char.
  constexpr int kTypes[] = {T::Char, T::SChar,    T::UChar,     T::Short, T::UShort, T::Int,
                            T::UInt, T::LongLong, T::ULongLong, T::Float, T::Double};
  return std::ranges::count(kTypes, type.id()) > 0;
}

std::optional<double> RealOf(const QVariant& value, const TFormatSettings& format) {
  if (value.isNull()) return std::nullopt;
  if (value.typeId() != QMetaType::QString) {
    bool isNumber = false;
    const double number = value.toDouble(&isNumber);
    return isNumber ? std::optional(number) : std::nullopt;
  }
  const QString text = WithDecimalPoint(value.toString(), format.DecimalSeparator);
  const std::optional<double> number = base::ParseReal(text.toStdString());
  return number && std::isfinite(*number) ? number : std::nullopt;
}

bool IsUnclearNumber(const QString& text, const TFormatSettings& format) {
  return !RealOf(text, format) &&
         base::ParseReal(QString(text).replace(u',', u'.').toStdString()).has_value();
}

std::optional<int64_t> NearestWholeOf(const QVariant& value) {
  // Whole numbers are not read as doubles, which would lose digits beyond 53 bits.
  if (const auto whole = ParseWhole(value.toString())) return whole;
  const std::optional<double> real = RealOf(value);
  if (!real || !(std::abs(*real) < kWholeLimit)) return std::nullopt;
  return std::llrint(*real);
}

QVariant ValueOf(const QString& text, QMetaType type, const TFormatSettings& format) {
  switch (type.id()) {
    case QMetaType::Bool:
      return OrNull(TruthOf(text), type);
    case QMetaType::QTime:
      return OrNull(TimeOf(text), type);
    case QMetaType::QDate:
    case QMetaType::QDateTime: {
      QVariant value = OrNull(DateTimeOf(text, format.ShortDateFormat), type);
      value.convert(type);
      return value;
    }
  }
  if (!IsNumberType(type)) return text;
  if (const auto whole = ParseWhole(text)) return qlonglong{*whole};
  return OrNull(RealOf(text, format), type);
}

std::optional<int64_t> ParseWhole(QStringView text) {
  text = text.trimmed();
  const bool negative = TakePrefix(text, u"-");
  if (!negative) TakePrefix(text, u"+");
  const int radix = TakePrefix(text, u"$") || TakePrefix(text, u"0x") ? 16 : 10;
  if (text.isEmpty()) return std::nullopt;
  int64_t value = 0;
  for (const QChar character : text) {
    const auto digit = static_cast<int64_t>(TzelUtils::DigitValue(character));
    if (digit >= radix || __builtin_mul_overflow(value, radix, &value) ||
        __builtin_add_overflow(value, negative ? -digit : digit, &value))
      return std::nullopt;
  }
  return value;
}

}  // namespace orv
