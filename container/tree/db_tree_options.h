// The settings of a tree over a dataset: the fields that make the tree, its pictures and columns.
#pragma once

#include <QString>

namespace orv {

// The key and the parent may each be several fields, separated by ";".
struct TDTDBTreeFields {
  QString KeyFieldName;
  QString ParentFieldName;
  // The value of the parent field in records at the top level. It is empty if the field is empty
  // there.
  QString ParentOfRootValue;
  // The field with the captions of the nodes.
  QString ListFieldName;
  // The boolean field that tells whether a record has children. If it is not set, the tree searches
  // the records for children.
  QString HasChildrenFieldName;

  bool operator==(const TDTDBTreeFields&) const = default;
};

// Indexes in the tree's list of images, or -1 for none.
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
