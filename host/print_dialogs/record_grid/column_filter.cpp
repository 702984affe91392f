#include "host/print_dialogs/record_grid/column_filter.h"

#include <QDate>
#include <QLocale>

#include "model/document/values/value_text.h"

namespace orv {
namespace {

std::optional<qint64> DayOf(const QString& text) {
  // The year needs four digits, because Qt reads two digits as a year of the last century.
  QString format = QLocale().dateFormat(QLocale::ShortFormat);
  if (!format.contains(u"yyyy")) format.replace(QLatin1String("yy"), QLatin1String("yyyy"));
  for (const QDate date : {QDate::fromString(text, Qt::ISODate), QLocale().toDate(text, format)})
    if (date.isValid()) return date.toJulianDay();
  return std::nullopt;
}

}  // namespace

TColumnFilter::TColumnFilter(const QString& text, const TTextOrder* textOrder)
    : FTextOrder(textOrder), FText(text.trimmed()) {
  static constexpr TOperator kOperators[] = {
      {u"<>", true, false, true}, {u"<=", true, true, false}, {u">=", false, true, true},
      {u"<", true, false, false}, {u">", false, false, true}, {u"=", false, true, false}};
  for (const TOperator& candidate : kOperators) {
    if (!FText.startsWith(candidate.Sign)) continue;
    FOperator = candidate;
    FText = FText.mid(candidate.Sign.size()).trimmed();
    FNumber = RealOf(FText);
    FDay = DayOf(FText);
    return;
  }
}

bool TColumnFilter::Matches(const QVariant& value) const {
  if (!FOperator) return ValueText(value).contains(FText, Qt::CaseInsensitive);
  const std::partial_ordering order = Compare(value);
  if (order == std::partial_ordering::unordered) return FOperator->Less && FOperator->Greater;
  return order < 0 ? FOperator->Less : order > 0 ? FOperator->Greater : FOperator->Equal;
}

std::partial_ordering TColumnFilter::Compare(const QVariant& value) const {
  if (value.isNull() && !FText.isEmpty()) return std::partial_ordering::unordered;
  const bool asksForOrder = FOperator->Less != FOperator->Greater;
  if (FTextOrder && asksForOrder)
    return FTextOrder->Relation(value.toString(), FText, Qt::CaseInsensitive);
  const bool isDate = value.typeId() == QMetaType::QDate || value.typeId() == QMetaType::QDateTime;
  if (isDate && FDay) return value.toDate().toJulianDay() <=> *FDay;
  // Text files return numbers as texts. Their order is that of the numbers, but "007" and "7" are
  // different codes.
  if (FNumber && (asksForOrder || IsNumberType(value.metaType()))) {
    const std::optional<double> number = RealOf(value);
    return number ? *number <=> *FNumber : std::partial_ordering::unordered;
  }
  return ValueText(value).compare(FText, Qt::CaseInsensitive) <=> 0;
}

}  // namespace orv
