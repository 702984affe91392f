// The tree over a dataset of the embedded database, which is a TSqlDataSet on SQLite.
#pragma once

#include "container/tree/db_tree_view.h"
#include "zelcore05_export.h"

namespace orv {

class ZELCORE05_EXPORT TDTACRTree : public TDTDBTreeView {
  Q_OBJECT

 public:
  using TDTDBTreeView::TDTDBTreeView;

 protected:
  // Throws an Ezel when the dataset is no TSqlDataSet.
  void CreateCloneDataSet() override;
};

}  // namespace orv
