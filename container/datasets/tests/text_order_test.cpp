#include "container/datasets/text_order.h"

#include <gmock/gmock.h>

namespace orv {
namespace {

TTextOrderFinder Seen(const std::vector<const char*>& texts) {
  TTextOrderFinder finder;
  for (const char* const text : texts) finder.Add(text);
  return finder;
}

TEST(TextOrder, SortsNumbersAndDatesInAnyCountrysNotation) {
  const std::vector<const char*> columns[] = {
      {"", "n/a", "-3,5", "-3", "0.5", "9,99", "12.50", "1,234.50", "999999999999999998",
       "999999999999999999"},
      // The other prices use a decimal comma, so the dot in "1.234" groups thousands.
      {"2,5", "39", "1.234", "1.234.567,8"},
      {"2.5", "1.234.567"},
      {"24.12.30", "2031-03-04", "04.03.2031 07:05", "24.12.31", "01.01.2032"},
      {"3/4/31", "2/5/2031", "24/5/31"},
      {"2/5/2031", "3/4/31", "5/24/31"}};
  for (const std::vector<const char*>& texts : columns) {
    const TTextOrder& order = Seen(texts).Order({.HasDecimalComma = false, .HasMonthFirst = true});
    for (size_t i = 0; i < texts.size(); ++i)
      for (size_t k = 0; k < texts.size(); ++k)
        EXPECT_EQ(order.Compare(texts[i], texts[k]) <=> 0, i <=> k) << texts[i] << ' ' << texts[k];
  }
  EXPECT_FALSE(Seen({"1.2.3.4", "12:30", "A10", ""}).HasValues());
}

TEST(TextOrder, TwoWaysToWriteAValueAreNotTheSameButNeitherIsLess) {
  const TTextOrder& order = TextOrders().front();
  for (const auto& [a, b] :
       {std::pair{"7", "007"}, {"10.1", "10.10"}, {"24.12.31", "2031-12-24"}}) {
    EXPECT_NE(order.Compare(a, b), 0) << a;
    EXPECT_EQ(order.Relation(a, b, Qt::CaseSensitive), std::partial_ordering::equivalent) << a;
  }
  EXPECT_EQ(order.Compare("a1", "A1"), 0);
  EXPECT_EQ(order.Relation("n/a", "5", Qt::CaseSensitive), std::partial_ordering::unordered);
}

}  // namespace
}  // namespace orv
