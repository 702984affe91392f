// Internal classes of TDTDBTreeView that its source files share.
#pragma once

#include "container/datasets/data_source.h"
#include "container/tree/db_tree_view.h"

namespace orv {

class TDTDBTreeViewLink : public TDataLink {
 public:
  explicit TDTDBTreeViewLink(TDTDBTreeView& tree) : TDataLink(true), FDBTree(tree) {}

 protected:
  void ActiveChanged() override;
  void DataSetChanged() override;
  void DataSetScrolled() override;
  void RecordChanged(TField* field) override;

 private:
  TDTDBTreeView& FDBTree;
};

class TDTDBTreeView::TNode : public QTreeWidgetItem {
 public:
  TNode(TDTDBTreeView& tree, const QString& key)
      : FTree(tree), FItem(&tree.FNodes.InsertItem(key, this)) {
    setFlags(flags() | Qt::ItemIsEditable);
  }
  ~TNode() override {
    if (FItem) FTree.FNodes.DeleteItem(FItem->Key);
  }

  TDTNodeItem* Item() const { return FItem; }
  void ForgetItem() { FItem = nullptr; }
  // Updates the key of a record. If another node already has the new key, the database will reject
  // it.
  void TakeKey(const QString& key);

  bool HasChildren() const { return childCount() > 0 || childIndicatorPolicy() == ShowIndicator; }

  QVariant data(int column, int role) const override;
  void setData(int column, int role, const QVariant& value) override;
  void Changed() { emitDataChanged(); }

  bool ChildrenMade = false;

 private:
  TDTDBTreeView& FTree;
  TDTNodeItem* FItem;
};

// Returns whether the node is the ancestor itself or one of its descendants.
inline bool IsWithin(const QTreeWidgetItem* node, const QTreeWidgetItem* ancestor) {
  while (node && node != ancestor) node = node->parent();
  return node != nullptr;
}

// Guard: while one exists, the tree moves datasets itself and does not follow them.
class TDTDBTreeView::TInternalOperation {
 public:
  explicit TInternalOperation(TDTDBTreeView& tree) : FTree(tree) { ++FTree.FIntOperationCounter; }
  TInternalOperation(const TInternalOperation&) = delete;
  TInternalOperation& operator=(const TInternalOperation&) = delete;
  ~TInternalOperation() { --FTree.FIntOperationCounter; }

 private:
  TDTDBTreeView& FTree;
};

}  // namespace orv
