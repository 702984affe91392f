#include "packages/aux/core/records/record_reader.h"

#include <QCollator>
#include <QDateTime>
#include <numeric>
#include <variant>

#include "container/datasets/text_order.h"
#include "model/document/values/value_text.h"

namespace orv {
namespace {

// The value of a field as it is compared for sorting. A column can contain values of several types,
// which are sorted in this order.
using TSortKey = std::variant<std::monostate, long double, TTextValue, QCollatorSortKey>;

TSortKey SortKeyOf(const QVariant& value, const TTextOrder* textOrder, const QCollator& collator) {
  if (value.isNull()) return {};
  if (textOrder) {
    if (const auto meant = ValueInText(value.toString().toStdString(), textOrder->Notation))
      return *meant;
  }
  switch (value.typeId()) {
    case QMetaType::LongLong:
      return static_cast<long double>(value.toLongLong());
    case QMetaType::QDate:
    case QMetaType::QDateTime:
      return static_cast<long double>(value.toDateTime().toMSecsSinceEpoch());
    case QMetaType::QTime:
      return static_cast<long double>(value.toTime().msecsSinceStartOfDay());
    default:
      if (!IsNumberType(value.metaType())) return collator.sortKey(ValueText(value));
      if (std::isnan(value.toDouble())) return {};
      return static_cast<long double>(value.toDouble());
  }
}

}  // namespace

void TRecordReader::Attach(const TDataSet* dataset) {
  FCursor.Close();
  FCursor.SetFiltered(false);
  if (!dataset || !dataset->Active()) return;
  FCursor.CloneCursor(*dataset);
  FCursor.SetFilter(dataset->Filter());
  FCursor.SetFiltered(dataset->Filtered());
}

int TRecordReader::FindField(const QString& name) const {
  const TField* const field = FCursor.FindField(name);
  return field ? static_cast<int>(field->Index()) : -1;
}

bool TRecordReader::IsNumber(int field) const {
  return IsNumberType(FCursor.Fields()[field].DataType());
}

QVariant TRecordReader::Value(int record, int field) const {
  FCursor.SetRecNo(record + 1);
  return FCursor.Fields()[field].Value();
}

QString TRecordReader::Text(int record, int field) const {
  return ValueText(Value(record, field));
}

void TRecordReader::Sort(std::span<int> records, int field, Qt::SortOrder order) const {
  // The C locale has no collation rules, and would sort "Ä" behind "z".
  const QCollator collator(QLocale().language() == QLocale::C ? QLocale(QLocale::English)
                                                              : QLocale());
  std::vector<TSortKey> keys(RecordCount());
  for (const int record : records)
    keys[record] = SortKeyOf(Value(record, field), TextOrder(field), collator);
  std::ranges::stable_sort(records, [&](int a, int b) {
    return order == Qt::AscendingOrder ? keys[a] < keys[b] : keys[b] < keys[a];
  });
}

}  // namespace orv
