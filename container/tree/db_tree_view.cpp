#include "container/tree/db_tree_view.h"

#include <QHeaderView>
#include <QMessageBox>

#include "common/errors.h"
#include "container/tree/db_tree_parts.h"
#include "container/tree/keys.h"

namespace orv {

QVariant TDTDBTreeView::TNode::data(int column, int role) const {
  if (role == Qt::DisplayRole || role == Qt::EditRole)
    return FTree.DoGetText(const_cast<TNode*>(this), column);
  if (role == Qt::DecorationRole && column == 0) {
    const int index = FTree.DoGetImageIndex(const_cast<TNode*>(this), isSelected());
    if (index >= 0) return FTree.FImages.value(index);
  }
  return QTreeWidgetItem::data(column, role);
}

void TDTDBTreeView::TNode::setData(int column, int role, const QVariant& value) {
  if (role != Qt::EditRole) return QTreeWidgetItem::setData(column, role, value);
  if (!FItem) return;
  // Writes the text after the editor was closed, because this may move the node or show a message.
  const auto write = [&tree = FTree, key = FItem->Key, column, text = value.toString()] {
    if (QTreeWidgetItem* const node = tree.GetNodeByID(key))
      tree.ShowFailure([&] { tree.DoNewText(node, column, text); });
  };
  QMetaObject::invokeMethod(&FTree, write, Qt::QueuedConnection);
}

void TDTDBTreeView::TNode::TakeKey(const QString& key) {
  if (FTree.FNodes.NodeByID(key)) return;
  TDTNodeItem& item = FTree.FNodes.InsertItem(key, this);
  item.Param = FItem->Param;
  FTree.FNodes.DeleteItem(std::exchange(FItem, &item)->Key);
}

TDTDBTreeView::TDTDBTreeView(QWidget* parent)
    : QTreeWidget(parent), FDataLink(std::make_unique<TDTDBTreeViewLink>(*this)) {
  setHeaderHidden(true);
  setUniformRowHeights(true);
  setDragDropMode(InternalMove);
  // A double click must not open an editor, because it expands the node.
  setEditTriggers(SelectedClicked | EditKeyPressed);
  connect(this, &QTreeWidget::currentItemChanged, this, &TDTDBTreeView::NodeChanged);
  connect(this, &QTreeWidget::itemExpanded, this,
          [this](QTreeWidgetItem* node) { ShowFailure([&] { DoInitChildren(node); }); });
}

TDTDBTreeView::~TDTDBTreeView() {
  FDataLink.reset();
  Clear();
}

TDataSource* TDTDBTreeView::DataSource() const {
  return FDataLink->DataSource();
}

TDataSet* TDTDBTreeView::DataSet() const {
  return FDataLink->DataSet();
}

void TDTDBTreeView::SetDataSource(TDataSource* value) {
  FDataLink->SetDataSource(value);
}

void TDTDBTreeView::SetDBTreeFields(const TDTDBTreeFields& value) {
  TDTDBTreeFields before = std::exchange(FDBTreeFields, value);
  before.HasChildrenFieldName = value.HasChildrenFieldName;
  if (before != value) ActiveChanged();
}

void TDTDBTreeView::SetColumns(std::vector<TDTDBVirtualTreeColumn> value) {
  FColumns = std::move(value);
  QStringList texts;
  for (const TDTDBVirtualTreeColumn& column : FColumns) texts.append(column.Text);
  setColumnCount(std::max<int>(1, texts.size()));
  setHeaderLabels(texts);
  setHeaderHidden(texts.isEmpty());
  ActiveChanged();
}

void TDTDBTreeView::SetDBTreeImages(const TDTDBTreeImages& value) {
  FDBTreeImages = value;
  viewport()->update();
}

void TDTDBTreeView::SetImages(const QList<QIcon>& value) {
  FImages = value;
  viewport()->update();
}

void TDTDBTreeView::Clear() {
  for (int i = 0; i < FNodes.Count(); ++i) static_cast<TNode*>(FNodes.GetNodes(i))->ForgetItem();
  FNodes.Clear();
  clear();
}

TDTNodeItem* TDTDBTreeView::GetListNode(QTreeWidgetItem* node) const {
  const auto* const own = dynamic_cast<TNode*>(node);
  return own ? own->Item() : nullptr;
}

QString TDTDBTreeView::NodeCaption(QTreeWidgetItem* node) const {
  const TDTNodeItem* const item = GetListNode(node);
  return item ? item->Caption.trimmed() : QString();
}

void TDTDBTreeView::SelectNode(QTreeWidgetItem* node) {
  setCurrentItem(node, 0, QItemSelectionModel::ClearAndSelect | QItemSelectionModel::Rows);
}

QString TDTDBTreeView::FieldToKey(const QString& fieldNames, const TDataSet* dataSet) const {
  const QVariant values = (dataSet ? dataSet : DataSet())->FieldValues(fieldNames);
  return VariantIsEmpty(values) ? QString() : VarArrayToKey(values);
}

QString TDTDBTreeView::RecordKey(const TDataSet* dataSet) const {
  return FieldToKey(FDBTreeFields.KeyFieldName, dataSet);
}

QString TDTDBTreeView::RecordParent(const TDataSet* dataSet) const {
  return FieldToKey(FDBTreeFields.ParentFieldName, dataSet);
}

bool TDTDBTreeView::LocateKey(TDataSet& dataSet, const QString& key) const {
  return dataSet.Locate(FDBTreeFields.KeyFieldName, KeyToVarArray(key));
}

bool TDTDBTreeView::ValidFieldName(const QString& names) const {
  const QStringList list = names.split(';');
  return DataSet() && std::ranges::all_of(list, [&](const QString& name) {
           return DataSet()->FindField(name) != nullptr;
         });
}

QString TDTDBTreeView::VarArrayToKey(const QVariant& values) const {
  return values.typeId() == QMetaType::QVariantList ? values.toStringList().join(';')
                                                    : values.toString();
}

QVariant TDTDBTreeView::KeyToVarArray(const QString& key) const {
  return orv::KeyToVarArray(key);
}

QString TDTDBTreeView::DoGetText(QTreeWidgetItem* node, int column) const {
  const TDTNodeItem* const item = GetListNode(node);
  if (!item) return {};
  return FColumns.empty() ? item->Caption : item->FieldValues.value(column).toString();
}

// The node itself changes later, when the data link reports the change of the record.
void TDTDBTreeView::DoNewText(QTreeWidgetItem* node, int column, const QString& text) {
  if (OnNewText) return OnNewText(node, column, text);
  const TDTNodeItem* const item = GetListNode(node);
  if (!item || !Following()) return;
  const bool ofColumn = static_cast<size_t>(column) < FColumns.size();
  QString field = ofColumn ? FColumns[column].FieldName : QString();
  if (field.isEmpty() && column <= 0) field = FDBTreeFields.ListFieldName;
  if (!field.isEmpty()) WriteRecord(item->Key, field, text);
}

void TDTDBTreeView::UpdateText() {
  TNode* const node = static_cast<TNode*>(CurrentNode());
  if (!node) return;
  node->Item()->Caption = FieldToKey(FDBTreeFields.ListFieldName);
  node->Changed();
}

int TDTDBTreeView::DoGetImageIndex(QTreeWidgetItem* node, bool selected) const {
  if (OnGetImageIndex) return OnGetImageIndex(node, selected);
  const TDTDBTreeImages& images = FDBTreeImages;
  if (static_cast<TNode*>(node)->HasChildren())
    return selected ? images.HasChildrenSelectedIndex : images.HasChildrenImageIndex;
  return selected ? images.NoChildrenSelectedIndex : images.NoChildrenImageIndex;
}

void TDTDBTreeView::WriteRecord(QString key, const QString& fieldNames, const QVariant& values) {
  TDataSet& dataSet = *DataSet();
  if (!LocateKey(dataSet, key))
    throw Ezel(QStringLiteral("The record %1 is not in the dataset").arg(key));
  dataSet.Edit();
  try {
    dataSet.SetFieldValues(fieldNames, values);
    dataSet.Post();
  } catch (...) {
    dataSet.Cancel();
    throw;
  }
}

void TDTDBTreeView::ShowFailure(const std::function<void()>& action) {
  try {
    action();
  } catch (const std::exception& error) {
    QMessageBox::critical(this, window()->windowTitle(), QString::fromUtf8(error.what()));
  }
}

}  // namespace orv
