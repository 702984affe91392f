#include "drawing/controls/inspector/inspector_model.h"

#include "common/text/translate.h"

namespace orv {

TInspectorModel::TInspectorModel(const TInspectorEvents& events, QObject* parent)
    : QAbstractItemModel(parent),
      FEvents(events),
      FRoot(std::make_unique<TPropertyData>(nullptr, events)) {}

void TInspectorModel::SetObject(TPublisher* object) {
  // Set this first, since the owner's filter asks for the object.
  FObject = object;
  beginResetModel();
  FRoot = std::make_unique<TPropertyData>(object, FEvents);
  endResetModel();
}

const TPropertyData& TInspectorModel::RowOrRoot(const QModelIndex& index) const {
  return index.isValid() ? RowOf(index) : *FRoot;
}

QModelIndex TInspectorModel::index(int row, int column, const QModelIndex& parent) const {
  if (!hasIndex(row, column, parent)) return {};
  return createIndex(row, column, &RowOrRoot(parent).Child(row));
}

QModelIndex TInspectorModel::parent(const QModelIndex& child) const {
  const TPropertyData* const parent = RowOrRoot(child).Parent();
  if (!parent || parent == FRoot.get()) return {};
  return createIndex(parent->Index(), kNameColumn, parent);
}

int TInspectorModel::rowCount(const QModelIndex& parent) const {
  return parent.column() > kNameColumn ? 0 : RowOrRoot(parent).ChildCount();
}

Qt::ItemFlags TInspectorModel::flags(const QModelIndex& index) const {
  const Qt::ItemFlags flags = QAbstractItemModel::flags(index);
  if (index.column() != kValueColumn || !RowOf(index).CanEdit()) return flags;
  return flags | (RowOf(index).IsBoolean() ? Qt::ItemIsUserCheckable : Qt::ItemIsEditable);
}

QVariant TInspectorModel::headerData(int section, Qt::Orientation, int role) const {
  if (role != Qt::DisplayRole) return {};
  return section == kNameColumn ? Tr("Name") : Tr("Value");
}

QVariant TInspectorModel::data(const QModelIndex& index, int role) const {
  if (!index.isValid()) return {};
  const TPropertyData& row = RowOf(index);
  const bool isValue = index.column() == kValueColumn;
  const auto text = [&] { return isValue ? row.ValueText() : row.LocalizedName(); };
  switch (role) {
    case Qt::EditRole:
      return text();
    case Qt::DisplayRole:
      return text().remove(u'\r').replace(u'\n', u' ');
    case Qt::ToolTipRole:
      // The text is escaped, since Qt would interpret anything that looks like markup.
      if (text().isEmpty() || (isValue && row.Swatch())) return {};
      return QStringLiteral("<p style='white-space:pre-wrap'>%1</p>").arg(text().toHtmlEscaped());
    case Qt::CheckStateRole:
      if (!isValue || !row.IsBoolean()) return {};
      return row.Choice() > 0 ? Qt::Checked : Qt::Unchecked;
    default:
      return {};
  }
}

bool TInspectorModel::setData(const QModelIndex& index, const QVariant& value, int role) {
  if (index.column() != kValueColumn || !RowOf(index).CanEdit()) return false;
  TPropertyData& row = RowOf(index);
  if (role == Qt::CheckStateRole) {
    row.Choose(value.toInt() == Qt::Checked ? 1 : 0);
  } else if (value.typeId() == QMetaType::Int) {
    row.Choose(value.toInt());
  } else {
    row.Write(value.toString());
  }
  if (OnWritten) OnWritten();
  return true;
}

}  // namespace orv
