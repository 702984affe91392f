// The tree over a dataset that the program keeps in memory.
#pragma once

#include "container/tree/db_tree_view.h"

namespace orv {

class ZELCORE02_EXPORT TDTClientTree : public TDTDBTreeView {
  Q_OBJECT

 public:
  using TDTDBTreeView::TDTDBTreeView;

 protected:
  void CreateCloneDataSet() override;
};

}  // namespace orv
