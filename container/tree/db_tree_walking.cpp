// Steps through the records in the order of the tree, including those without nodes.
#include "container/tree/db_tree_parts.h"

namespace orv {

// Limits the cloned dataset to the records with this parent. Returns false when there are none.
bool TDTDBTreeView::ShowLevel(const QString& parentKey) {
  FCloneDataSet->SetFiltered(false);
  SetCloneDataSetFilter(parentKey);
  FCloneDataSet->SetFiltered(true);
  FCloneDataSet->First();
  return !FCloneDataSet->IsEmpty();
}

// Moves the cloned dataset from a record to its parent, and limits it to the parent's siblings.
bool TDTDBTreeView::CloneUp() {
  TDataSet& clone = *FCloneDataSet;
  const QString parent = RecordParent(&clone);
  clone.SetFiltered(false);
  if (!LocateKey(clone, parent)) return false;
  ShowLevel(RecordParent(&clone));
  return LocateKey(clone, parent);
}

void TDTDBTreeView::UpdateDataSet() {
  const QString key = RecordKey(FCloneDataSet.get());
  if (key != RecordKey()) LocateKey(*DataSet(), key);
}

bool TDTDBTreeView::RecordHasChildren() {
  if (!Following()) return false;
  if (!FDBTreeFields.HasChildrenFieldName.isEmpty())
    return DataSet()->FieldValues(FDBTreeFields.HasChildrenFieldName).toBool();
  return IsParentOfRecords(RecordKey());
}

void TDTDBTreeView::GoTop() {
  if (Following() && ShowLevel(FDBTreeFields.ParentOfRootValue)) UpdateDataSet();
}

bool TDTDBTreeView::CanGoUp(const TDataSet* dataSet) const {
  return Following() && RecordParent(dataSet) != FDBTreeFields.ParentOfRootValue;
}

void TDTDBTreeView::GoUp() {
  if (!CanGoUp()) return;
  UpdateCloneDataSet();
  if (CloneUp()) UpdateDataSet();
}

void TDTDBTreeView::GoDown() {
  if (CanGoDown() && ShowLevel(RecordKey())) UpdateDataSet();
}

void TDTDBTreeView::Next() {
  if (FEndOfTree || !Following()) return;
  TDataSet& clone = *FCloneDataSet;
  UpdateCloneDataSet();
  const QString key = RecordKey(FCloneDataSet.get());
  if (!RecordHasChildren() || !ShowLevel(key)) {
    ShowLevel(RecordParent());
    LocateKey(clone, key);
    clone.Next();
    while (clone.Eof() && CanGoUp(&clone) && CloneUp()) clone.Next();
    FEndOfTree = clone.Eof();
    if (FEndOfTree) return;
  }
  UpdateDataSet();
}

}  // namespace orv
