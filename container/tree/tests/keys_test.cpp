#include "container/tree/keys.h"

#include <gmock/gmock.h>

#include "common/errors.h"
#include "common/testing/print_qt.h"
#include "container/tree/node_list.h"

namespace orv {
namespace {

using testing::ElementsAre;

TEST(Keys, ArePartsWithSeparatorsBetween) {
  EXPECT_THAT(StringAsArray("a;;b;", ';'), ElementsAre("a", "", "b"));
  EXPECT_TRUE(StringAsArray("", ';').isEmpty());
  EXPECT_EQ(ArrayAsString({"", "a", "", "b"}, ';'), "a;;b");
  EXPECT_EQ(KeyToVarArray("7"), "7");
  EXPECT_EQ(KeyToVarArray("7;x"), QVariant(QVariantList{"7", "x"}));
  EXPECT_EQ(VarArrayToKey(QVariantList{7, QVariant(), "x"}), "7;1;x");
}

TEST(Keys, AnEmptyPartIsTheSameAsAnyOther) {
  EXPECT_TRUE(SameKeys("1;;3", "1;2;3"));
  EXPECT_FALSE(SameKeys("1;2", "1;3"));
  EXPECT_FALSE(SameKeys("1", "1;2"));
}

TEST(Keys, ListsAreEqualByTheirElements) {
  EXPECT_TRUE(VarEquals(QVariantList{1, "a"}, QVariantList{1, "a"}));
  EXPECT_FALSE(VarEquals(QVariantList{1}, 1));
  EXPECT_FALSE(VarEquals(QVariantList(), QVariantList()));
  EXPECT_TRUE(VariantIsEmpty(QVariantList{QVariant(), QVariant()}));
  EXPECT_FALSE(VariantIsEmpty(QVariantList{QVariant(), 0}));
}

TEST(NodeList, KeepsItemsInTheOrderOfTheirCodeUnits) {
  TDTNodeList nodes;
  for (const char* key : {"b", "10", "B", "9"}) nodes.InsertItem(key, nullptr);
  EXPECT_EQ(nodes.GetIDs(0), "10");
  EXPECT_EQ(nodes.Search("b"), 3);
  EXPECT_EQ(nodes.Search("a"), -1);
  try {
    nodes.InsertItem("B", nullptr);
    FAIL();
  } catch (const Ezel& error) {
    EXPECT_EQ(error.Message(), "Duplicate list Key B");
  }
  EXPECT_EQ(nodes.DeleteItem("B")->Key, "B");
  EXPECT_EQ(nodes.Search("B"), -1);
}

}  // namespace
}  // namespace orv
