#include "packages/aux/embedded_tree/embedded_tree.h"

#include "common/errors.h"
#include "container/tree/tests/tree_fixture.h"

namespace orv {
namespace {

TEST_F(TreeTest, TheEmbeddedTreeShowsAnSQLiteTableAndRefusesOtherDatasets) {
  const auto show = [](TDTACRTree& tree, TDataSource& source) {
    tree.SetDBTreeFields({.KeyFieldName = "ID",
                          .ParentFieldName = "PARENT",
                          .ParentOfRootValue = "0",
                          .ListFieldName = "NAME"});
    tree.SetDataSource(&source);
  };
  FPlaces.Open();
  TDTACRTree tree;
  show(tree, FSource);
  EXPECT_EQ(tree.topLevelItemCount(), 2);

  TClientDataSet inMemory;
  inMemory.CloneCursor(FPlaces);
  TDataSource other;
  other.SetDataSet(&inMemory);
  TDTACRTree refusing;
  EXPECT_THROW(show(refusing, other), Ezel);
}

}  // namespace
}  // namespace orv
