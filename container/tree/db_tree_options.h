// The settings of a tree over a dataset: the fields that make the tree, its pictures and columns.
#pragma once

#include <QString>

namespace orv {

// The key and the parent may each be several fields, separated by ";".
struct TDTDBTreeFields {
  QString KeyFieldName;
  QString ParentFieldName;
  // What the parent field holds in the records at the top; empty when it holds nothing there.
  QString ParentOfRootValue;
  // The field whose text a node shows.
  QString ListFieldName;
  // A boolean field. Without it the records are searched for children.
  QString HasChildrenFieldName;

  bool operator==(const TDTDBTreeFields&) const = default;
};

// Places in the tree's list of images; -1 is none.
struct TDTDBTreeImages {
  int HasChildrenImageIndex = -1;
  int HasChildrenSelectedIndex = -1;
  int NoChildrenImageIndex = -1;
  int NoChildrenSelectedIndex = -1;
};

struct TDTDBVirtualTreeColumn {
  QString Text;
  QString FieldName;
};

}  // namespace orv
