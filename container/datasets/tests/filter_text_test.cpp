#include "container/datasets/filter_text.h"

#include <gmock/gmock.h>

#include "container/datasets/error.h"

namespace orv {
namespace {

using testing::ElementsAre;
using testing::IsEmpty;

TEST(FilterText, ReadsConditionsInAnyParentheses) {
  EXPECT_THAT(ParseFilter(" "), IsEmpty());
  EXPECT_THAT(ParseFilter("AI='00'"), ElementsAre(ElementsAre(TFilterTerm{"AI", "00"})));
  EXPECT_THAT(ParseFilter("((Topic = 'It''s (not) AND') and Type=F)AND(Parent=-1.5)"),
              ElementsAre(ElementsAre(TFilterTerm{"Topic", "It's (not) AND"},
                                      TFilterTerm{"Type", "F"}, TFilterTerm{"Parent", "-1.5"})));
  const TFilterTerm a{"A b", "1", TComparison::GreaterOrEqual};
  const TFilterTerm b{"B>", "x*", TComparison::Like};
  const TFilterTerm c{"C (kg)", "", TComparison::NotEqual};
  EXPECT_THAT(ParseFilter("A b >= 1 or [B>] Like 'x*' and C (kg)<>''"),
              ElementsAre(ElementsAre(a), ElementsAre(b, c)));
  EXPECT_THAT(ParseFilter("([A b]>=1 OR [B>] LIKE 'x*') AND C (kg) <> ''"),
              ElementsAre(ElementsAre(a, c), ElementsAre(b, c)));
}

TEST(FilterText, RefusesEverythingElse) {
  const QString deep = QString(30000, u'(') + "A=1" + QString(30000, u')');
  const QString wide = QString("(A=1 OR A=2) AND ").repeated(40) + "A=1";
  for (const QString& text : QStringList{"Parent", "Parent=", "(A=1", "A=1)", "A=1 OR", "A='1",
                                         "A=1 AND", "=1", "A=>1", deep, wide})
    EXPECT_THROW(ParseFilter(text), EDataSetError) << text.left(40).toStdString();
}

TEST(FilterText, ValuesCannotChangeTheFilter) {
  EXPECT_EQ(FilterValue("12"), "12");
  for (const QString value : {"", "x) AND (y=1", "'", "a'b''", "two words", "="})
    EXPECT_THAT(ParseFilter("A=" + FilterValue(value)),
                ElementsAre(ElementsAre(TFilterTerm{"A", value})));
}

}  // namespace
}  // namespace orv
