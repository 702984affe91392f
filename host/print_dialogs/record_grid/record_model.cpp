#include "host/print_dialogs/record_grid/record_model.h"

#include <numeric>
#include <ranges>

#include "common/text/translate.h"
#include "host/controls/layouts.h"
#include "host/print_dialogs/record_grid/column_filter.h"

namespace orv {

void TRecordModel::Load(const TDataSet* dataset, const TDefaultQuantity& quantity) {
  beginResetModel();
  FRecords.Attach(dataset);
  FSelection.Reset(quantity);
  FOrder = {};
  FCollapsed.clear();
  FilterAndSort();
  BuildRows();
  endResetModel();
}

int TRecordModel::ColumnOfField(const QString& name) const {
  const int field = FRecords.FindField(name);
  return field < 0 ? -1 : kFirstFieldColumn + field;
}

QString TRecordModel::ColumnName(int column) const {
  if (column == kSelectColumn) return Tr("SelectColumn");
  if (column == kQuantityColumn) return Tr("Qty");
  return FRecords.FieldName(column - kFirstFieldColumn);
}

void TRecordModel::SetOrder(TRecordOrder value) {
  beginResetModel();
  FOrder = std::move(value);
  FilterAndSort();
  BuildRows();
  endResetModel();
}

void TRecordModel::FilterAndSort() {
  FFiltered.resize(FRecords.RecordCount());
  std::iota(FFiltered.begin(), FFiltered.end(), 0);
  for (const auto [column, text] : FOrder.Filters.asKeyValueRange()) {
    if (text.isEmpty()) continue;
    const int field = column - kFirstFieldColumn;
    const TColumnFilter filter(text, FRecords.TextOrder(field));
    std::erase_if(FFiltered,
                  [&](int record) { return !filter.Matches(FRecords.Value(record, field)); });
  }
  // The sorting is stable, so the last sort determines the main order.
  if (FOrder.SortColumn >= 0) SortBy(FOrder.SortColumn, FOrder.SortOrder);
  for (const int column : FOrder.Groups | std::views::reverse)
    SortBy(column, column == FOrder.SortColumn ? FOrder.SortOrder : Qt::AscendingOrder);
}

void TRecordModel::SortBy(int column, Qt::SortOrder order) {
  if (column >= kFirstFieldColumn)
    return FRecords.Sort(FFiltered, column - kFirstFieldColumn, order);
  std::vector<int> keys(FRecords.RecordCount());
  for (const int record : FFiltered) {
    const int key =
        column == kSelectColumn ? FSelection.IsTicked(record) : FSelection.Quantity(record);
    keys[record] = order == Qt::AscendingOrder ? key : -key;
  }
  std::ranges::stable_sort(FFiltered, {}, [&](int record) { return keys[record]; });
}

void TRecordModel::BuildRows() {
  FRows.clear();
  FGroups.clear();
  AddRows(FFiltered, 0, {});
}

void TRecordModel::AddRows(std::span<const int> records, int level, const QString& parentKey) {
  if (level == FOrder.Groups.size()) {
    FRows.insert(FRows.end(), records.begin(), records.end());
    return;
  }
  const int column = FOrder.Groups[level];
  const auto textOf = [&](int record) { return FRecords.Text(record, column - kFirstFieldColumn); };
  for (auto first = records.begin(); first != records.end();) {
    const QString text = textOf(*first);
    const auto end =
        std::find_if(first + 1, records.end(), [&](int record) { return textOf(record) != text; });
    const QString heading = ColumnName(column) + QStringLiteral(": ") + text;
    const QString key = parentKey + QChar::Null + heading;
    FRows.push_back(~static_cast<int>(FGroups.size()));
    FGroups.push_back({key, heading + QStringLiteral(" (%1)").arg(end - first), level});
    if (!FCollapsed.contains(key)) AddRows({first, end}, level + 1, key);
    first = end;
  }
}

int TRecordModel::RecordAt(int row) const {
  return row >= 0 && row < rowCount() ? std::max(FRows[row], -1) : -1;
}

int TRecordModel::RowOf(int record) const {
  const auto found = record < 0 ? FRows.end() : std::ranges::find(FRows, record);
  return found == FRows.end() ? -1 : static_cast<int>(found - FRows.begin());
}

const TRecordModel::TGroup* TRecordModel::GroupAt(int row) const {
  return row >= 0 && row < rowCount() && FRows[row] < 0 ? &FGroups[~FRows[row]] : nullptr;
}

void TRecordModel::ToggleGroup(int row) {
  const TGroup* const group = GroupAt(row);
  if (!group) return;
  beginResetModel();
  if (!FCollapsed.remove(group->Key)) FCollapsed.insert(group->Key);
  BuildRows();
  endResetModel();
}

void TRecordModel::ChangeSelection(const std::function<void(TRecordSelection&)>& change) {
  change(FSelection);
  if (rowCount() > 0)
    emit dataChanged(index(0, kSelectColumn), index(rowCount() - 1, kQuantityColumn));
}

int TRecordModel::rowCount(const QModelIndex& parent) const {
  return parent.isValid() ? 0 : static_cast<int>(FRows.size());
}

int TRecordModel::columnCount(const QModelIndex& parent) const {
  return parent.isValid() ? 0 : kFirstFieldColumn + FRecords.FieldCount();
}

Qt::ItemFlags TRecordModel::flags(const QModelIndex& index) const {
  Qt::ItemFlags result = Qt::ItemIsEnabled | Qt::ItemIsSelectable;
  result.setFlag(Qt::ItemIsEditable,
                 index.column() == kQuantityColumn && RecordAt(index.row()) >= 0);
  return result;
}

QVariant TRecordModel::data(const QModelIndex& index, int role) const {
  const int record = RecordAt(index.row());
  if (record < 0) return {};
  if (index.column() >= kFirstFieldColumn)
    return FieldData(record, index.column() - kFirstFieldColumn, role);
  if (index.column() == kSelectColumn) {
    if (role != Qt::CheckStateRole) return {};
    return FSelection.IsTicked(record) ? Qt::Checked : Qt::Unchecked;
  }
  if (role == Qt::TextAlignmentRole) return int{Qt::AlignRight | Qt::AlignVCenter};
  return role == Qt::DisplayRole || role == Qt::EditRole ? FSelection.Quantity(record) : QVariant();
}

QVariant TRecordModel::FieldData(int record, int field, int role) const {
  if (role == Qt::DisplayRole) return FRecords.Text(record, field);
  if (role == Qt::ToolTipRole) return PlainToolTip(FRecords.Text(record, field));
  if (role == Qt::TextAlignmentRole && FRecords.IsNumber(field))
    return int{Qt::AlignRight | Qt::AlignVCenter};
  return {};
}

bool TRecordModel::setData(const QModelIndex& index, const QVariant& value, int /*role*/) {
  if (!flags(index).testFlag(Qt::ItemIsEditable)) return false;
  ChangeSelection([&](TRecordSelection& selection) {
    selection.SetQuantity(RecordAt(index.row()), value.toInt());
  });
  return true;
}

QVariant TRecordModel::headerData(int section, Qt::Orientation orientation, int role) const {
  if (role != Qt::DisplayRole) return {};
  if (orientation == Qt::Horizontal) return section < columnCount() ? ColumnName(section) : "";
  return RecordAt(section) < 0 ? QVariant() : RecordAt(section) + 1;
}

}  // namespace orv
