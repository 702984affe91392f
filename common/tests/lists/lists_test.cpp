#include <gtest/gtest.h>

#include "common/lists/nearest_value_list.h"
#include "common/lists/object_maps.h"
#include "common/lists/str_var_pair_list.h"
#include "common/testing/print_qt.h"

namespace orv {
namespace {

TEST(NearestValueList, FindsTheNearest) {
  const struct {
    std::vector<int64_t> Values;
    int64_t Wish;
    int64_t Nearest;
  } cases[] = {
      {{}, 5, -1},          {{30, 10, 20}, 26, 30}, {{10, 20, 30}, 24, 20}, {{10, 20, 30}, 12, 10},
      {{2, 4, 6, 8}, 5, 6}, {{2, 4, 6, 8}, 3, 4},   {{2, 4, 6, 8}, 1, 2},   {{2, 4, 6, 8}, 9, 8},
      {{0, 2, 4}, 1, 2},    {{7, 7}, 100, 7},
  };
  for (const auto& each : cases) {
    TNearestValueList list;
    for (const int64_t value : each.Values) list.Add(value);
    list.Sort();
    EXPECT_EQ(list.FindNearest(each.Wish), each.Nearest) << each.Wish;
  }
}

TEST(StrVarPairList, AnswersWithTheFirstOfAName) {
  TStrVarPairList list;
  EXPECT_EQ(list.Add("", 1), -1);
  list.Add("Port", 1);
  list.Add("port", 2);
  list.SetVarValue("PORT", 3);
  EXPECT_EQ(list.GetVarValue("port"), 3);
  list.Delete("port");
  EXPECT_EQ(list.GetVarValue("Port"), 2);
  EXPECT_FALSE(list.GetVarValue("none").isValid());
}

TEST(ObjectMaps, KeepTextsForObjects) {
  int first = 0;
  int second = 0;
  TzelObjStrHashMap map;
  map.PutValue(&first, "old");
  map.PutValue(&first, "new");
  map.PutValue(&first, 2, "third");
  EXPECT_EQ(map.Size(), 1);
  EXPECT_EQ(map.GetValue(&first), "new");
  EXPECT_EQ(map.GetValue(&first, 0), "");
  EXPECT_EQ(map.GetValue(&first, 9), "");
  EXPECT_EQ(map.KeyOfValue("new"), &first);
  EXPECT_THROW(map.GetValue(&second), std::out_of_range);
  EXPECT_EQ(map.Extract(&second), "");

  TzelObjStrHashMap copy;
  copy.PutAll(map);
  EXPECT_TRUE(copy.MapEquals(map));
  EXPECT_EQ(map.Extract(&first, 2), "third");
  EXPECT_FALSE(copy.MapEquals(map));

  TzelObjStrIntHashMap numbers;
  numbers.PutValue(&first, "text");
  EXPECT_EQ(numbers.GetIDValue(&first), -1);
  numbers.PutIDValue(&first, 7);
  EXPECT_EQ(numbers.KeyOfIDValue(7), &first);
  EXPECT_EQ(numbers.Extract(&first), "text");
}

}  // namespace
}  // namespace orv
