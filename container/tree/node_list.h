// What a tree over a dataset knows of its records: one item for each node, found by the record's
// key.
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
  // Free for the user of the tree.
  QVariant Param;
  // One for each column of the tree.
  QVariantList FieldValues;
};

class ZELCORE02_EXPORT TDTNodeList {
 public:
  int Count() const { return static_cast<int>(FItems.size()); }
  // The index of the item with this key, -1 when there is none.
  int Search(const QString& id) const;
  // Throws Ezel when there is an item with this key.
  TDTNodeItem& InsertItem(const QString& id, QTreeWidgetItem* node);
  // Removes the item with this key and returns it; null when there is none.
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
