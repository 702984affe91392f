#include "packages/aux/script_merge/vbscript/value.h"

#include <QLocale>
#include <cmath>

namespace orv::vbs {
namespace {

using namespace Qt::StringLiterals;

constexpr double kMostItems = 4'000'000;
constexpr double kMostCharacters = 64'000'000;
constexpr int kDeepestArray = 64;
constexpr double kSecondsPerDay = 86400;
const QDate kFirstDay(1899, 12, 30);

[[noreturn]] void FailToConvert(const TValue& value) {
  Fail(value.Is<TNull>() ? kInvalidUseOfNull : kTypeMismatch);
}

// Returns the short date format of the user's locale, but with four-digit years.
QString DateFormat() {
  const QString format = QLocale().dateFormat(QLocale::ShortFormat);
  return format.contains(u"yyyy"_s) ? format : QString(format).replace(u"yy"_s, u"yyyy"_s);
}

QString DateText(TDate date) {
  const QDateTime time = TimeOf(date);
  QStringList parts;
  if (time.date() != kFirstDay) parts += time.date().toString(DateFormat());
  if (parts.isEmpty() || time.time() != QTime(0, 0)) parts += time.time().toString(u"hh:mm:ss"_s);
  return parts.join(u' ');
}

std::optional<TDate> ParseDateAs(const QString& text, const QString& dayFormat) {
  const QString plain = text.simplified().toUpper();
  for (const QString& day : {u"yyyy-M-d"_s, dayFormat, QString()}) {
    for (const char* const hour : {"", "h:mm:ss", "h:mm", "h:mm:ss AP", "h:mm AP"}) {
      const QString format = (day + u' ' + QLatin1StringView(hour)).trimmed();
      const QDateTime time = QLocale::c().toDateTime(plain + u'Z', format + u't');
      if (format.isEmpty() || !time.isValid()) continue;
      return DateOf(day.isEmpty() ? QDateTime(kFirstDay, time.time(), Qt::UTC) : time);
    }
  }
  return {};
}

}  // namespace

size_t TArray::IndexOf(TArguments indices) const {
  if (indices.size() != Sizes.size() || Sizes.empty()) Fail(kSubscriptOutOfRange);
  size_t place = 0;
  for (size_t dimension = Sizes.size(); dimension-- > 0;) {
    const int32_t index = ToInt(indices[dimension]);
    if (index < 0 || index >= Sizes[dimension]) Fail(kSubscriptOutOfRange);
    place = place * Sizes[dimension] + index;
  }
  return place;
}

void TArray::MakeRoomFor(const TValue& item, int levels) {
  const TArrayPtr* const inner = item.As<TArrayPtr>();
  if (inner && (*inner)->Depth + levels > kDeepestArray) Fail(kOutOfMemory);
  if (inner) Depth = std::max(Depth, (*inner)->Depth + levels);
}

TArrayPtr NewArray(std::vector<int32_t> sizes) {
  double count = sizes.empty() ? 0 : 1;
  for (const int32_t size : sizes) {
    if (size < 0 || (count *= size) > kMostItems) Fail(kOutOfMemory);
  }
  return std::make_shared<TArray>(std::move(sizes),
                                  std::vector<TValue>(static_cast<size_t>(count)));
}

TArrayPtr ArrayOf(std::vector<TValue> items) {
  const TArrayPtr array = NewArray({static_cast<int32_t>(items.size())});
  for (const TValue& item : items) array->MakeRoomFor(item);
  array->Items = std::move(items);
  return array;
}

const TArray& ToArray(const TValue& value) {
  if (!value.Is<TArrayPtr>()) Fail(kTypeMismatch);
  return **value.As<TArrayPtr>();
}

std::optional<double> ParseNumber(QStringView text) {
  text = text.trimmed();
  bool isNumber = false;
  const bool isHex = text.startsWith(u"&H", Qt::CaseInsensitive);
  if (isHex || text.startsWith(u"&O", Qt::CaseInsensitive)) {
    const uint32_t bits = text.mid(2).toUInt(&isNumber, isHex ? 16 : 8);
    return isNumber ? std::optional<double>(static_cast<int32_t>(bits)) : std::nullopt;
  }
  const double number = text.toDouble(&isNumber);
  return isNumber && std::isfinite(number) ? std::optional(number) : std::nullopt;
}

double ToDouble(const TValue& value) {
  if (const auto* const whole = value.As<int32_t>()) return *whole;
  if (const auto* const real = value.As<double>()) return *real;
  if (const auto* const truth = value.As<bool>()) return *truth ? -1 : 0;
  if (const auto* const date = value.As<TDate>()) return date->Days;
  if (value.Is<TEmpty>()) return 0;
  if (const auto number = value.Is<QString>() ? ParseNumber(*value.As<QString>()) : std::nullopt)
    return *number;
  FailToConvert(value);
}

int32_t ToInt(const TValue& value) {
  if (const auto* const whole = value.As<int32_t>()) return *whole;
  const TValue rounded = Whole(std::nearbyint(ToDouble(value)));
  if (!rounded.Is<int32_t>()) Fail(kOverflow);
  return *rounded.As<int32_t>();
}

bool ToBool(const TValue& value) {
  if (const auto* const text = value.As<QString>()) {
    if (text->compare(u"True", Qt::CaseInsensitive) == 0) return true;
    if (text->compare(u"False", Qt::CaseInsensitive) == 0) return false;
  }
  return ToDouble(value) != 0;
}

QString ToText(const TValue& value) {
  if (const auto* const text = value.As<QString>()) return *text;
  if (const auto* const whole = value.As<int32_t>()) return QString::number(*whole);
  if (const auto* const real = value.As<double>()) return QString::number(*real, 'G', 15);
  if (const auto* const truth = value.As<bool>()) return *truth ? u"True"_s : u"False"_s;
  if (const auto* const date = value.As<TDate>()) return DateText(*date);
  if (value.Is<TEmpty>()) return {};
  FailToConvert(value);
}

TValue Whole(double number) {
  return number >= INT32_MIN && number <= INT32_MAX ? TValue(static_cast<int32_t>(number))
                                                    : Real(number);
}

TValue Real(double number) {
  if (!std::isfinite(number)) Fail(std::isnan(number) ? kInvalidArgument : kOverflow);
  return number;
}

void CheckLength(double characters) {
  if (characters > kMostCharacters) Fail(kOutOfStringSpace);
}

std::optional<TDate> ParseDate(const QString& text) {
  return ParseDateAs(text, DateFormat());
}

std::optional<TDate> ParseDateLiteral(const QString& text) {
  return ParseDateAs(text, u"M/d/yyyy"_s);
}

TDate ToDate(const TValue& value) {
  if (const auto date = value.Is<QString>() ? ParseDate(*value.As<QString>()) : std::nullopt)
    return *date;
  // This is the range of the years 100 to 9999.
  const double days = ToDouble(value);
  if (days <= -657435 || days >= 2958466) Fail(kOverflow);
  return {days};
}

TDate DateOf(const QDateTime& time) {
  if (!time.isValid()) Fail(kInvalidArgument);
  const double days = static_cast<double>(kFirstDay.daysTo(time.date()));
  const double part = time.time().msecsSinceStartOfDay() / 1000 / kSecondsPerDay;
  return ToDate(days < 0 ? days - part : days + part);
}

QDateTime TimeOf(TDate date) {
  double days = 0;
  const double part = std::abs(std::modf(date.Days, &days));
  return QDateTime(kFirstDay.addDays(static_cast<qint64>(days)), QTime(0, 0), Qt::UTC)
      .addSecs(std::llround(part * kSecondsPerDay));
}

QVariant ToVariant(const TValue& value) {
  if (const auto* const array = value.As<TArrayPtr>()) {
    QVariantList items;
    for (const TValue& item : (*array)->Items) items.append(ToVariant(item));
    return items;
  }
  if (const auto* const date = value.As<TDate>())
    return QDateTime(TimeOf(*date).date(), TimeOf(*date).time());
  if (const auto* const object = value.As<TObject>()) return QVariant::fromValue(object->data());
  if (const auto* const truth = value.As<bool>()) return *truth;
  if (const auto* const whole = value.As<int32_t>()) return *whole;
  if (const auto* const real = value.As<double>()) return *real;
  if (const auto* const text = value.As<QString>()) return *text;
  return value.Is<TNull>() ? QVariant::fromValue(nullptr) : QVariant();
}

TValue FromVariant(const QVariant& variant) {
  if (variant.metaType().flags().testFlag(QMetaType::PointerToQObject))
    return TObject(variant.value<QObject*>());
  switch (variant.typeId()) {
    case QMetaType::UnknownType:
      return {};
    case QMetaType::Nullptr:
      return TNull();
    case QMetaType::Bool:
      return variant.toBool();
    case QMetaType::Double:
    case QMetaType::Float:
      return Real(variant.toDouble());
    case QMetaType::QString:
    case QMetaType::QChar:
    case QMetaType::QByteArray:
      return variant.toString();
    case QMetaType::QDate:
    case QMetaType::QDateTime:
      return DateOf(variant.toDateTime());
    case QMetaType::QStringList:
    case QMetaType::QVariantList: {
      std::vector<TValue> items;
      for (const QVariant& item : variant.toList()) items.push_back(FromVariant(item));
      return ArrayOf(std::move(items));
    }
    default:
      if (!variant.canConvert<qlonglong>()) Fail(kTypeMismatch);
      return Whole(static_cast<double>(variant.toLongLong()));
  }
}

}  // namespace orv::vbs
