#include "plugins/tools/grid_layout_manager/table/layout_model.h"

#include <QLocale>
#include <QTextDocument>

#include "base/scope_guard.h"
#include "common/text/translate.h"

namespace orv::layouts {
namespace {

// Returns the text for editing a value. Dates and times have the ISO format, which includes all
// digits.
QString EditText(const QVariant& value) {
  if (value.isNull()) return {};
  QString text = value.toString();
  switch (value.typeId()) {
    case QMetaType::Double:
      return text.replace(u'.', QLocale().decimalPoint());
    case QMetaType::QDateTime:
    case QMetaType::QTime:
      return text.replace(u'T', u' ').remove(QStringLiteral(".000"));
    default:
      return text;
  }
}

// Converts a text to the field's type. Returns std::nullopt if that is impossible.
std::optional<QVariant> ValueOfText(QString text, QMetaType type) {
  if (type.id() == QMetaType::QString || !type.isValid()) return text;
  if (text.trimmed().isEmpty()) return QVariant(type);
  if (type.id() == QMetaType::Double) text.replace(QLocale().decimalPoint(), QStringLiteral("."));
  QVariant value = text.trimmed();
  return value.convert(type) ? std::optional(value) : std::nullopt;
}

}  // namespace

void TLayoutModel::Reset(const std::function<void()>& change) {
  beginResetModel();
  const base::ScopeGuard arrange([this] {
    // When the table was read again, it may have other fields.
    const auto isGone = [this](int field) { return field >= columnCount(); };
    if (isGone(FArrangement.SortField) || std::ranges::any_of(FArrangement.GroupFields, isGone))
      FArrangement = {};
    FRows = ArrangeRows(FTable, FArrangement);
    if (IsAppending()) FRows.push_back({FEdit->Record});
    endResetModel();
  });
  change();
}

void TLayoutModel::Rebuild(const std::function<void()>& change) {
  Reset([&] {
    FEdit.reset();
    FArrangement = {};
    change();
  });
}

void TLayoutModel::SetArrangement(TArrangement value) {
  Reset([&] { FArrangement = std::move(value); });
}

const TLayoutRow* TLayoutModel::HeadingAt(int row) const {
  return row >= 0 && row < rowCount() && FRows[row].Record < 0 ? &FRows[row] : nullptr;
}

int TLayoutModel::RecordAt(int row) const {
  return row >= 0 && row < rowCount() ? FRows[row].Record : -1;
}

int TLayoutModel::RowOf(int record) const {
  const auto found = std::ranges::find(FRows, record, &TLayoutRow::Record);
  return record < 0 || found == FRows.end() ? -1 : static_cast<int>(found - FRows.begin());
}

bool TLayoutModel::IsProgram(int column) const {
  return FTable.Fields()[column].Type.id() == QMetaType::QByteArray;
}

void TLayoutModel::Append() {
  Reset([this] {
    FEdit = {static_cast<int>(FTable.Records().size()), TRecordValues(FTable.Fields().size())};
  });
}

void TLayoutModel::Cancel() {
  Reset([this] { FEdit.reset(); });
}

int TLayoutModel::Post() {
  int record = -1;
  if (!FEdit) return record;
  if (!IsAppending() && FTable.KeepsKey(FEdit->Record, FEdit->Values)) return PostInPlace();
  Reset([&] {
    record =
        IsAppending() ? FTable.Insert(FEdit->Values) : FTable.Update(FEdit->Record, FEdit->Values);
    FEdit.reset();
  });
  return record;
}

// Stores a changed record. If all rows remain in their places, the model is not reset, because a
// reset would discard the click with which the user has left the record.
int TLayoutModel::PostInPlace() {
  const int record = FTable.Update(FEdit->Record, FEdit->Values);
  FEdit.reset();
  if (ArrangeRows(FTable, FArrangement) != FRows) {
    Reset([] {});
  } else if (const int row = RowOf(record); row >= 0) {
    emit dataChanged(index(row, 0), index(row, columnCount() - 1));
    emit headerDataChanged(Qt::Vertical, row, row);
  }
  return record;
}

void TLayoutModel::Delete(std::vector<int> records) {
  std::erase(records, std::ssize(FTable.Records()));  // the new record, which is not stored yet
  Cancel();
  Reset([&] { FTable.Delete(std::move(records)); });
}

int TLayoutModel::rowCount(const QModelIndex& parent) const {
  return parent.isValid() ? 0 : static_cast<int>(FRows.size());
}

int TLayoutModel::columnCount(const QModelIndex& parent) const {
  return parent.isValid() ? 0 : static_cast<int>(FTable.Fields().size());
}

Qt::ItemFlags TLayoutModel::flags(const QModelIndex& cell) const {
  const Qt::ItemFlags flags = QAbstractTableModel::flags(cell);
  if (RecordAt(cell.row()) < 0) return flags;
  const bool isCheckBox = FTable.Fields()[cell.column()].Type.id() == QMetaType::Bool;
  return flags | (isCheckBox ? Qt::ItemIsUserCheckable : Qt::ItemIsEditable);
}

QVariant TLayoutModel::data(const QModelIndex& cell, int role) const {
  const int record = RecordAt(cell.row());
  if (record < 0) return {};
  const TFieldDef& field = FTable.Fields()[cell.column()];
  const QVariant& value =
      (record == EditedRecord() ? FEdit->Values : FTable.Records()[record])[cell.column()];
  if (field.Type.id() == QMetaType::Bool)
    return role == Qt::CheckStateRole ? (value.toBool() ? Qt::Checked : Qt::Unchecked) : QVariant();
  switch (role) {
    case Qt::DisplayRole:
      return CellText(field, value);
    case Qt::ToolTipRole:
      return Qt::convertFromPlainText(CellText(field, value));
    case Qt::EditRole:
      return IsProgram(cell.column()) ? QVariant(value.toByteArray()) : EditText(value);
    default:
      return {};
  }
}

bool TLayoutModel::setData(const QModelIndex& cell, const QVariant& value, int role) {
  const int record = RecordAt(cell.row());
  if (record < 0 || (FEdit && FEdit->Record != record)) return false;
  const TFieldDef& field = FTable.Fields()[cell.column()];
  std::optional<QVariant> stored = value;
  if (role == Qt::CheckStateRole)
    stored = value.toInt() == Qt::Checked;
  else if (!IsProgram(cell.column()))
    stored = ValueOfText(value.toString(), field.Type);
  if (!stored) {
    emit Refused(
        Tr("\"%1\" is no valid value for the field %2.").arg(value.toString(), field.Name));
    return false;
  }
  if (!FEdit) FEdit = {record, FTable.Records()[record]};
  FEdit->Values[cell.column()] = *stored;
  emit dataChanged(cell, cell);
  emit headerDataChanged(Qt::Vertical, cell.row(), cell.row());
  return true;
}

QVariant TLayoutModel::headerData(int section, Qt::Orientation orientation, int role) const {
  if (role != Qt::DisplayRole) return {};
  if (orientation == Qt::Horizontal)
    return section < columnCount() ? FTable.Fields()[section].Name : QString();
  const int record = RecordAt(section);
  if (record < 0) return {};
  return record == EditedRecord() ? QVariant("*") : record + 1;
}

}  // namespace orv::layouts
