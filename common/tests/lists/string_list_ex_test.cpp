#include "common/lists/string_list_ex.h"

#include <gmock/gmock.h>

#include "common/errors.h"
#include "common/testing/print_qt.h"

namespace orv {
namespace {

using testing::ElementsAre;

TEST(StringListEx, KeepsASortedListInTheOrderOfItsSearch) {
  TStringListEx list({"b", "Z", "a"});
  EXPECT_EQ(list.IndexOf("A"), 2);
  list.SetSorted(true);
  list.Add("Y");
  list.Add("b");
  EXPECT_THAT(list.Strings(), ElementsAre("Y", "Z", "a", "b"));

  qsizetype index = -1;
  EXPECT_FALSE(list.Find("aa", index));
  EXPECT_EQ(index, 3);
  EXPECT_EQ(list.IndexOf("z"), -1);
  // The list is not sorted in this order, so a binary search would miss "z".
  EXPECT_EQ(list.IndexOfNoCase("z"), 1);
  EXPECT_EQ(list.IndexOfNoCase("B"), 3);

  list.SetDuplicates(TStringListEx::TDuplicates::dupError);
  EXPECT_THROW(list.Add("a"), Ezel);
}

TEST(StringListEx, HoldsNamesAndValues) {
  TStringListEx list({"x=0", "plain"});
  list.Merge(TStringListEx({"X=1=2", "y=2", "plain"}));
  EXPECT_THAT(list.Strings(), ElementsAre("X=1=2", "plain", "y=2", "plain"));
  EXPECT_EQ(list.Value("x"), "1=2");
  EXPECT_EQ(list.Value("plain"), "");
  list.SetValue("Y", "3");
  list.SetValue("x", "");
  EXPECT_THAT(list.Strings(), ElementsAre("plain", "Y=3", "plain"));
}

TEST(StringListEx, GoesThroughText) {
  TStringListEx list;
  list.SetText("a\r\n\nb\rc");
  EXPECT_EQ(list.Text(), "a\r\n\r\nb\r\nc\r\n");

  const QStringList texts = {"", "a b", "say \"x\"", "c,d", "e"};
  list = TStringListEx(texts);
  EXPECT_EQ(list.DelimitedText(), R"("","a b","say ""x""","c,d",e)");
  list.SetDelimitedText(list.DelimitedText());
  EXPECT_EQ(list.Strings(), texts);
  list.SetDelimitedText(" a b;;c; ", ';');
  EXPECT_THAT(list.Strings(), ElementsAre("a", "b", "", "c", ""));
}

}  // namespace
}  // namespace orv
