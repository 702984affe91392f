#include "container/tree/client_tree.h"

#include "common/errors.h"
#include "container/datasets/client_data_set.h"
#include "container/tree/texts.h"

namespace orv {

void TDTClientTree::CreateCloneDataSet() {
  const auto* const source = dynamic_cast<TClientDataSet*>(DataSource()->DataSet());
  if (!source) throw Ezel(sDatasetIsNotCustomClientDataSet);
  auto clone = std::make_unique<TClientDataSet>();
  clone->CloneCursor(*source);
  FCloneDataSet = std::move(clone);
}

}  // namespace orv
