#include "container/datasets/filter_text.h"

#include <gmock/gmock.h>

#include "container/datasets/error.h"

namespace orv {
namespace {

using testing::ElementsAre;
using testing::IsEmpty;

TEST(FilterText, ReadsConditionsInAnyParentheses) {
  EXPECT_THAT(ParseFilter(" "), IsEmpty());
  EXPECT_THAT(ParseFilter("AI='00'"), ElementsAre(TFilterTerm{"AI", "00"}));
  EXPECT_THAT(ParseFilter("((Topic = 'It''s (not) AND') and Type=F)AND(Parent=-1.5)"),
              ElementsAre(TFilterTerm{"Topic", "It's (not) AND"}, TFilterTerm{"Type", "F"},
                          TFilterTerm{"Parent", "-1.5"}));
}

TEST(FilterText, RefusesEverythingElse) {
  for (const char* text : {"Parent", "Parent=", "(A=1", "A=1)", "A=1 OR B=2", "A='1", "A=1 AND"})
    EXPECT_THROW(ParseFilter(text), EDataSetError) << text;
}

TEST(FilterText, ValuesCannotChangeTheFilter) {
  EXPECT_EQ(FilterValue("12"), "12");
  for (const QString value : {"", "x) AND (y=1", "'", "a'b''", "two words", "="})
    EXPECT_THAT(ParseFilter("A=" + FilterValue(value)), ElementsAre(TFilterTerm{"A", value}));
}

}  // namespace
}  // namespace orv
