// Walks the records in the order of the tree, also where no nodes have been made.
#include "container/tree/db_tree_parts.h"

namespace orv {

QString TDTDBTreeView::CloneKey() const {
  return FieldToKey(FDBTreeFields.KeyFieldName, FCloneDataSet.get());
}

// Has the clone show the records with this parent. False when there are none.
bool TDTDBTreeView::ShowLevel(const QString& parentKey) {
  FCloneDataSet->SetFiltered(false);
  SetCloneDataSetFilter(parentKey);
  FCloneDataSet->SetFiltered(true);
  FCloneDataSet->First();
  return !FCloneDataSet->IsEmpty();
}

// From a record of the clone to its parent, among the parent's siblings.
bool TDTDBTreeView::CloneUp() {
  TDataSet& clone = *FCloneDataSet;
  const QVariant parent = KeyToVarArray(FieldToKey(FDBTreeFields.ParentFieldName, &clone));
  clone.SetFiltered(false);
  if (!clone.Locate(FDBTreeFields.KeyFieldName, parent)) return false;
  ShowLevel(FieldToKey(FDBTreeFields.ParentFieldName, &clone));
  return clone.Locate(FDBTreeFields.KeyFieldName, parent);
}

void TDTDBTreeView::UpdateDataSet() {
  const QString key = CloneKey();
  if (key != FieldToKey(FDBTreeFields.KeyFieldName))
    DataSet()->Locate(FDBTreeFields.KeyFieldName, KeyToVarArray(key));
}

bool TDTDBTreeView::RecordHasChildren() {
  if (!Following()) return false;
  if (!FDBTreeFields.HasChildrenFieldName.isEmpty())
    return DataSet()->FieldValues(FDBTreeFields.HasChildrenFieldName).toBool();
  return IsParentOfRecords(FieldToKey(FDBTreeFields.KeyFieldName));
}

void TDTDBTreeView::GoTop() {
  if (Following() && ShowLevel(FDBTreeFields.ParentOfRootValue)) UpdateDataSet();
}

bool TDTDBTreeView::CanGoUp(const TDataSet* dataSet) const {
  return Following() &&
         FieldToKey(FDBTreeFields.ParentFieldName, dataSet) != FDBTreeFields.ParentOfRootValue;
}

void TDTDBTreeView::GoUp() {
  if (!CanGoUp()) return;
  UpdateCloneDataSet();
  if (CloneUp()) UpdateDataSet();
}

void TDTDBTreeView::GoDown() {
  if (CanGoDown() && ShowLevel(FieldToKey(FDBTreeFields.KeyFieldName))) UpdateDataSet();
}

void TDTDBTreeView::Next() {
  if (FEndOfTree || !Following()) return;
  TDataSet& clone = *FCloneDataSet;
  UpdateCloneDataSet();
  const QString key = CloneKey();
  if (!RecordHasChildren() || !ShowLevel(key)) {
    ShowLevel(FieldToKey(FDBTreeFields.ParentFieldName));
    clone.Locate(FDBTreeFields.KeyFieldName, KeyToVarArray(key));
    clone.Next();
    while (clone.Eof() && CanGoUp(&clone) && CloneUp()) clone.Next();
    FEndOfTree = clone.Eof();
    if (FEndOfTree) return;
  }
  UpdateDataSet();
}

}  // namespace orv
