// Keeps the tree in step with the dataset of its data source, and the dataset with the tree.
#include <QGuiApplication>

#include "base/scope_guard.h"
#include "container/tree/db_tree_parts.h"
#include "container/tree/keys.h"
#include "container/tree/messages.h"
#include "container/tree/texts.h"

namespace orv {

void TDTDBTreeViewLink::ActiveChanged() {
  FDBTree.ActiveChanged();
}

void TDTDBTreeViewLink::DataSetChanged() {
  if (FDBTree.FIntOperationCounter == 0) FDBTree.DataLinkDataSetChanged();
}

void TDTDBTreeViewLink::DataSetScrolled() {
  if (FDBTree.FIntOperationCounter == 0) FDBTree.DataLinkDataSetScrolled();
}

void TDTDBTreeViewLink::RecordChanged(TField* field) {
  if (FDBTree.FIntOperationCounter == 0 && field) FDBTree.DataLinkRecordChanged(*field);
}

bool TDTDBTreeView::DataAvailable() const {
  return FDataLink->Active() && ValidFieldName(FDBTreeFields.KeyFieldName) &&
         ValidFieldName(FDBTreeFields.ParentFieldName) &&
         ValidFieldName(FDBTreeFields.ListFieldName);
}

// Returns whether the tree follows its dataset. If the dataset was closed while the tree was moving
// it, the nodes remain but do nothing.
bool TDTDBTreeView::Following() const {
  return FCloneDataSet && FDataLink->Active();
}

void TDTDBTreeView::ActiveChanged() {
  if (FIntOperationCounter > 0) return;
  Clear();
  DestroyCloneDataSet();
  if (!DataAvailable()) return;
  ManyRecordsChanged();
  QGuiApplication::setOverrideCursor(Qt::WaitCursor);
  const base::ScopeGuard restore([] { QGuiApplication::restoreOverrideCursor(); });
  CreateCloneDataSet();
  CreateRootNodes();
  DataLinkDataSetScrolled();
}

// Returns whether the filter has changed since the last call, or more than one record was added or
// removed.
bool TDTDBTreeView::ManyRecordsChanged() {
  const QString filter = SourceFilter();
  const int count = DataSet()->RecordCount();
  const bool sameFilter = std::exchange(FKnownFilter, filter) == filter;
  return std::abs(count - std::exchange(FKnownCount, count)) > 1 || !sameFilter;
}

QTreeWidgetItem* TDTDBTreeView::NodeAbove(const QTreeWidgetItem* node) const {
  return node->parent() ? node->parent() : invisibleRootItem();
}

// Returns the node of the dataset's current record.
QTreeWidgetItem* TDTDBTreeView::CurrentNode() const {
  return Following() ? GetNodeByID(RecordKey()) : nullptr;
}

// Returns the node that contains the records with this parent.
QTreeWidgetItem* TDTDBTreeView::ParentNode(const QString& key) const {
  return key == FDBTreeFields.ParentOfRootValue ? invisibleRootItem() : GetNodeByID(key);
}

// Returns the node, and creates it if necessary by expanding its ancestors, starting from the
// nearest one that exists.
QTreeWidgetItem* TDTDBTreeView::FindNode(const QString& key) {
  TDataSet& clone = *FCloneDataSet;
  QStringList path;
  QTreeWidgetItem* node = nullptr;
  for (QString next = key; !(node = ParentNode(next));) {
    path.append(next);
    const bool found = LocateKey(clone, next);
    const QString parent = found ? RecordParent(&clone) : QString();
    const bool isNone = !found || (parent.isEmpty() && !ParentNode(parent));
    // With more steps than records, the parents form a circle.
    if (isNone || path.size() > clone.RecordCount()) {
      Information(QString::asprintf(gettext(sCanNotFindParent),
                                    qUtf8Printable(FDBTreeFields.KeyFieldName),
                                    qUtf8Printable(next)));
      return nullptr;
    }
    next = parent;
  }
  while (node && !path.isEmpty()) {
    ExpandNode(node);
    node = GetNodeByID(path.takeLast());
  }
  return node;
}

void TDTDBTreeView::DataLinkDataSetScrolled() {
  FEndOfTree = false;
  if (!Following() || DataSet()->IsEmpty()) return;
  const TInternalOperation operation(*this);
  try {
    UpdateCloneDataSet();
    SelectNode(FindNode(RecordKey()));
  } catch (const std::exception&) {
    // The dataset must be able to move even if the tree cannot show the record.
  }
}

void TDTDBTreeView::DataLinkDataSetChanged() {
  if (!Following() || DataSet()->State() != TDataSetState::Browse) return;
  if (ManyRecordsChanged()) return ActiveChanged();
  CheckRecordDeleted();
  CheckRecordMoved();
  DataLinkDataSetScrolled();
  CheckRecordInserted();
}

void TDTDBTreeView::CheckRecordDeleted() {
  const TDTNodeItem* const item = GetListNode(currentItem());
  const QString& keyField = FDBTreeFields.KeyFieldName;
  if (!item || DataSet()->Lookup(keyField, KeyToVarArray(item->Key), keyField)) return;
  const TInternalOperation operation(*this);
  QTreeWidgetItem* const node = item->Node;
  const QTreeWidgetItem* const above = NodeAbove(node);
  const int index = above->indexOfChild(node);
  QTreeWidgetItem* next = above->child(index + 1);
  if (!next) next = above->child(index - 1);
  if (!next) next = node->parent();
  delete node;
  SelectNode(next);
  if (const TDTNodeItem* const nextItem = GetListNode(next)) KeyChanged(nextItem->Key);
}

// Deletes the node of a record that has got another parent. If the new parent's node exists, a new
// node is created there.
void TDTDBTreeView::CheckRecordMoved() {
  QTreeWidgetItem* const node = CurrentNode();
  if (!node) return;
  const TDTNodeItem* const parent = GetListNode(node->parent());
  const QString& key = parent ? parent->Key : FDBTreeFields.ParentOfRootValue;
  if (SameKeys(key, RecordParent())) return;
  const TInternalOperation operation(*this);
  delete node;
}

void TDTDBTreeView::CheckRecordInserted() {
  if (DataSet()->IsEmpty() || CurrentNode()) return;
  QTreeWidgetItem* const parent = ParentNode(RecordParent());
  if (!parent) return;
  {
    const TInternalOperation operation(*this);
    ExpandNode(parent);
    UpdateCloneDataSet();
    // Expanding the parent may already have created the node together with its siblings.
    SelectNode(CurrentNode() ? CurrentNode() : CreateChild(parent));
  }
  DataLinkDataSetScrolled();
}

void TDTDBTreeView::DataLinkRecordChanged(const TField& field) {
  const auto isOneOf = [&](const QString& names) {
    return names.split(';').contains(field.Name(), Qt::CaseInsensitive);
  };
  if (!Following() || DataSet()->State() == TDataSetState::Insert) return;
  if (isOneOf(FDBTreeFields.KeyFieldName) && GetListNode(currentItem()))
    static_cast<TNode*>(currentItem())->TakeKey(RecordKey());
  TNode* const node = static_cast<TNode*>(CurrentNode());
  if (!node) return;
  const TInternalOperation operation(*this);
  TakeValues(*node->Item(), *DataSet());
  node->Changed();
  if (!isOneOf(FDBTreeFields.ParentFieldName)) return;

  QTreeWidgetItem* const before = NodeAbove(node);
  QTreeWidgetItem* const parent = ParentNode(RecordParent());
  if (!parent || parent == before || IsWithin(parent, node)) return;
  ExpandNode(parent);
  before->removeChild(node);
  parent->addChild(node);
  SelectNode(node);
}

void TDTDBTreeView::NodeChanged(QTreeWidgetItem* node) {
  const TDTNodeItem* const item = GetListNode(node);
  if (!item || !Following() || FIntOperationCounter > 0) return;
  const TInternalOperation operation(*this);
  KeyChanged(item->Key);
}

void TDTDBTreeView::KeyChanged(const QString& key) {
  try {
    LocateKey(*DataSet(), key);
  } catch (const std::exception&) {
    // The dataset stays at its current record.
  }
}

}  // namespace orv
