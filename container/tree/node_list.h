// The nodes of a tree that shows a dataset. They are found by the keys of their records.
#pragma once

#include <QVariant>
#include <memory>
#include <vector>

#include "zelcore02_export.h"

class QTreeWidgetItem;

namespace orv {

struct TDTNodeItem {
  QTreeWidgetItem* const Node;
  const QString Key;
  QString Caption;
  // Any data that the code using the tree wants to store with the node.
  QVariant Param;
  // The field values for the columns of the tree.
  QVariantList FieldValues;
};

class ZELCORE02_EXPORT TDTNodeList {
 public:
  int Count() const { return static_cast<int>(FItems.size()); }
  // Returns the index of the item with this key, or -1 if there is none.
  int Search(const QString& id) const;
  // Throws Ezel when there is an item with this key.
  TDTNodeItem& InsertItem(const QString& id, QTreeWidgetItem* node);
  // Removes and returns the item with this key, or returns null if there is none.
  std::unique_ptr<TDTNodeItem> DeleteItem(const QString& id);
  void Clear() { FItems.clear(); }

  QTreeWidgetItem* NodeByID(const QString& id) const;
  QTreeWidgetItem* GetNodes(int index) const { return FItems[index]->Node; }
  const QString& GetIDs(int index) const { return FItems[index]->Key; }

 private:
  size_t Place(const QString& id) const;

  // Sorted by the code units of their keys.
  std::vector<std::unique_ptr<TDTNodeItem>> FItems;
};

}  // namespace orv
