// Creates the nodes of the tree from the records of the cloned dataset.
#include "base/scope_guard.h"
#include "container/datasets/filter_text.h"
#include "container/tree/db_tree_parts.h"
#include "container/tree/keys.h"

namespace orv {

void TDTDBTreeView::DestroyCloneDataSet() {
  FCloneDataSet.reset();
}

void TDTDBTreeView::UpdateCloneDataSet() {
  if (!Following() || DataSet()->ControlsDisabled()) return;
  FCloneDataSet->SetFiltered(false);
  LocateKey(*FCloneDataSet, RecordKey());
}

// Returns the filter of the dataset, so that the tree hides the same records.
QString TDTDBTreeView::SourceFilter() const {
  return DataSet()->Filtered() ? DataSet()->Filter() : QString();
}

QString TDTDBTreeView::GetFilterString(const QString& value) const {
  QString filter = SourceFilter();
  if (!filter.isEmpty()) filter = '(' + filter + ')';
  const QStringList parts = StringAsArray(value, ';');
  const QStringList fields = StringAsArray(FDBTreeFields.ParentFieldName, ';');
  for (qsizetype i = 0; i < fields.size(); ++i) {
    const QString part = parts.value(i);
    if (part.isEmpty() && !value.isEmpty()) continue;
    if (!filter.isEmpty()) filter += QStringLiteral("AND");
    filter += '(' + fields[i] + '=' + FilterValue(part) + ')';
  }
  return filter;
}

void TDTDBTreeView::SetCloneDataSetFilter(const QString& value) {
  FCloneDataSet->SetFilter(GetFilterString(value));
}

bool TDTDBTreeView::ValidParent(const QString& key) const {
  return SameKeys(RecordParent(FCloneDataSet.get()), key);
}

bool TDTDBTreeView::IsParentOfRecords(const QString& key) {
  TDataSet& clone = *FCloneDataSet;
  const TRecordId place = clone.Bookmark();
  const bool filtered = clone.Filtered();
  clone.SetFiltered(false);
  const QString& parent = FDBTreeFields.ParentFieldName;
  const bool found = clone.Lookup(parent, KeyToVarArray(key), parent).has_value();
  clone.SetFiltered(filtered);
  clone.GotoBookmark(place);
  return found;
}

bool TDTDBTreeView::ChildrenPresent(QTreeWidgetItem* node) {
  return IsParentOfRecords(GetListNode(node)->Key);
}

void TDTDBTreeView::CreateRootNodes() {
  Clear();
  CreateChildren(invisibleRootItem(), FDBTreeFields.ParentOfRootValue);
}

bool TDTDBTreeView::DoInitChildren(QTreeWidgetItem* node) {
  TNode* const own = dynamic_cast<TNode*>(node);
  if (!own || !own->Item() || own->ChildrenMade || !Following()) return false;
  own->ChildrenMade = true;
  CreateChildren(node, own->Item()->Key);
  node->setChildIndicatorPolicy(QTreeWidgetItem::DontShowIndicatorWhenChildless);
  return true;
}

void TDTDBTreeView::CreateChildren(QTreeWidgetItem* parent, const QString& key) {
  TDataSet& clone = *FCloneDataSet;
  clone.SetFiltered(false);
  if (FUseFilter)
    SetCloneDataSetFilter(key);
  else
    clone.SetFilter(SourceFilter());
  clone.SetFiltered(true);
  std::vector<TRecordId> records;
  for (clone.First(); !clone.Eof(); clone.Next())
    if (FUseFilter || ValidParent(key)) records.push_back(clone.Bookmark());
  // The filter must be off before the first child is created, because that searches all records for
  // the child's own children.
  clone.SetFiltered(false);

  setUpdatesEnabled(false);
  const base::ScopeGuard enable([this] { setUpdatesEnabled(true); });
  for (const TRecordId record : records) {
    clone.GotoBookmark(record);
    CreateChild(parent);
  }
}

QTreeWidgetItem* TDTDBTreeView::CreateChild(QTreeWidgetItem* node) {
  TDataSet& clone = *FCloneDataSet;
  auto* const child = new TNode(*this, RecordKey(&clone));
  node->addChild(child);
  TakeValues(*child->Item(), clone);
  bool hasChildren = false;
  if (!FDBTreeFields.HasChildrenFieldName.isEmpty())
    hasChildren = clone.FieldValues(FDBTreeFields.HasChildrenFieldName).toBool();
  else if (OnGetHasChildren)
    OnGetHasChildren(clone, hasChildren);
  else
    hasChildren = ChildrenPresent(child);
  if (hasChildren) child->setChildIndicatorPolicy(QTreeWidgetItem::ShowIndicator);
  if (OnDBTreeCreateNode) OnDBTreeCreateNode(*this, child, clone);
  return child;
}

void TDTDBTreeView::TakeValues(TDTNodeItem& item, const TDataSet& dataSet) const {
  item.Caption = FieldToKey(FDBTreeFields.ListFieldName, &dataSet);
  item.FieldValues.clear();
  for (const TDTDBVirtualTreeColumn& column : FColumns)
    item.FieldValues.append(column.FieldName.isEmpty() ? QVariant()
                                                       : dataSet.FieldValues(column.FieldName));
}

void TDTDBTreeView::ExpandNode(QTreeWidgetItem* node) {
  DoInitChildren(node);
  node->setExpanded(true);
}

}  // namespace orv
