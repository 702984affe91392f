#include "container/datasets/text_order.h"

#include <gmock/gmock.h>

namespace orv {
namespace {

const TTextOrder* OrderOf(const std::vector<const char*>& texts) {
  TTextOrderFinder finder({.HasDecimalComma = false, .HasMonthFirst = true});
  for (const char* const text : texts) finder.Add(text);
  return finder.Order();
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
    const TTextOrder& order = *OrderOf(texts);
    for (size_t i = 0; i < texts.size(); ++i)
      for (size_t k = 0; k < texts.size(); ++k)
        EXPECT_EQ(order.Compare(texts[i], texts[k]) <=> 0, i <=> k) << texts[i] << ' ' << texts[k];
  }
  EXPECT_EQ(OrderOf({"1.2.3.4", "12:30", "A10", ""}), nullptr);
}

TEST(TextOrder, TwoWaysToWriteANumberAreTwoCodesWhereAColumnHasBoth) {
  const TTextOrder& prices = *OrderOf({"5.00", "n/a"});
  EXPECT_EQ(prices.Compare("5", "5.00"), 0);
  EXPECT_EQ(prices.Relation("n/a", "5", Qt::CaseSensitive), std::partial_ordering::unordered);
  for (const std::vector<const char*>& texts :
       {std::vector{"007", "7"}, {"1.10", "1.1"}, {"24.12.31", "2031-12-24"}}) {
    const TTextOrder& codes = *OrderOf(texts);
    EXPECT_NE(codes.Compare(texts[0], texts[1]), 0) << texts[0];
    EXPECT_NE(codes.Compare("8", "08"), 0);
    EXPECT_LT(codes.Compare("9", "10"), 0);
  }
}

}  // namespace
}  // namespace orv
