#include "plugins/tools/grid_layout_manager/table/layout_rows.h"

#include <QLocale>
#include <numeric>

#include "model/document/values/value_text.h"
#include "packages/framework/translation/language.h"

namespace orv::layouts {
namespace {

using namespace Qt::StringLiterals;

// Compares two values of a field. In SQLite, they can have different types: null is first, followed
// by numbers, binary data and texts.
bool IsBefore(const QVariant& a, const QVariant& b) {
  const auto rank = [](const QVariant& value) {
    if (value.isNull()) return 0;
    if (value.typeId() == QMetaType::QByteArray) return 2;
    return value.typeId() == QMetaType::QString ? 3 : 1;
  };
  if (rank(a) != rank(b) || a.isNull()) return rank(a) < rank(b);
  if (a.typeId() == QMetaType::QString) return a.toString().localeAwareCompare(b.toString()) < 0;
  if (a.typeId() == QMetaType::QByteArray) return a.toByteArray().size() < b.toByteArray().size();
  return QVariant::compare(a, b) == QPartialOrdering::Less;
}

struct TArranger {
  void SortBy(std::span<int> records, int field) const {
    const bool isDescending =
        field == Arrangement.SortField && Arrangement.SortOrder == Qt::DescendingOrder;
    std::ranges::stable_sort(records, [&](int a, int b) {
      if (isDescending) std::swap(a, b);
      return IsBefore(Table.Records()[a][field], Table.Records()[b][field]);
    });
  }

  void AddRows(std::span<int> records, int level, const QString& parentGroup) {
    if (level == Arrangement.GroupFields.size()) {
      if (Arrangement.SortField >= 0) SortBy(records, Arrangement.SortField);
      for (const int record : records) Rows.push_back({record});
      return;
    }
    const int field = Arrangement.GroupFields[level];
    const TFieldDef& definition = Table.Fields()[field];
    const auto textOf = [&](int record) {
      return CellText(definition, Table.Records()[record][field]);
    };
    SortBy(records, field);
    for (auto first = records.begin(); first != records.end();) {
      const QString text = textOf(*first);
      const auto end = std::find_if(first, records.end(), [&](int r) { return textOf(r) != text; });
      const QString group = parentGroup + QChar::Null + text;
      const QString heading =
          u"%1: %2 (%3)"_s.arg(definition.Name, text, QString::number(end - first));
      Rows.push_back({.Heading = heading, .Group = group, .Level = level});
      if (!Arrangement.Collapsed.contains(group)) AddRows({first, end}, level + 1, group);
      first = end;
    }
  }

  const TLayoutTable& Table;
  const TArrangement& Arrangement;
  std::vector<TLayoutRow> Rows;
};

}  // namespace

std::vector<TLayoutRow> ArrangeRows(const TLayoutTable& table, const TArrangement& arrangement) {
  std::vector<int> records(table.Records().size());
  std::iota(records.begin(), records.end(), 0);
  TArranger arranger{table, arrangement};
  arranger.AddRows(records, 0, {});
  return std::move(arranger.Rows);
}

QString CellText(const TFieldDef& field, const QVariant& value) {
  if (value.isNull() || field.Type.id() != QMetaType::QByteArray) return ValueText(value);
  return QLocale(GetCurrentLanguage()).formattedDataSize(value.toByteArray().size());
}

}  // namespace orv::layouts
