// No reader library here knows DataBar Limited. The test decodes it by ranking the element widths
// among all that are possible.
#include <gtest/gtest.h>

#include <algorithm>

#include "barcode/testing/databar_call.h"
#include "base/text.h"
#include "symbology_tables.h"

namespace {

using namespace barq::testing;
using Widths = std::vector<int>;

// All ways in which seven elements fill the modules, in ascending order.
void List(Widths& start, int modules, int widest, std::vector<Widths>& all) {
  const int others = 6 - static_cast<int>(start.size());
  for (int width = 1; width <= std::min(widest, modules - others); ++width) {
    start.push_back(width);
    if (others > 0)
      List(start, modules - width, widest, all);
    else if (width == modules)
      all.push_back(start);
    start.pop_back();
  }
}

std::vector<Widths> AllWidths(int modules, int widest, bool narrow) {
  Widths start;
  std::vector<Widths> all;
  List(start, modules, widest, all);
  if (narrow)
    std::erase_if(all, [](const Widths& widths) { return std::ranges::count(widths, 1) == 0; });
  return all;
}

// Returns the value of a symbol character. The rank of the odd elements is the high part. Of the
// even elements, at least one is always narrow.
int64_t ValueOf(const Widths& character) {
  constexpr struct {
    int OddModules, WidestOdd, WidestEven;
  } kGroups[] = {{17, 6, 3}, {13, 5, 4}, {9, 3, 6}, {15, 5, 4}, {11, 4, 5}, {19, 8, 1}, {7, 1, 8}};
  Widths odd;
  Widths even;
  for (size_t i = 0; i < character.size(); ++i) (i % 2 == 0 ? odd : even).push_back(character[i]);
  int64_t first = 0;
  for (const auto& group : kGroups) {
    const std::vector<Widths> odds = AllWidths(group.OddModules, group.WidestOdd, false);
    const std::vector<Widths> evens = AllWidths(26 - group.OddModules, group.WidestEven, true);
    const auto oddRank = std::ranges::find(odds, odd) - odds.begin();
    const auto evenRank = std::ranges::find(evens, even) - evens.begin();
    if (oddRank < std::ssize(odds) && evenRank < std::ssize(evens))
      return first + oddRank * std::ssize(evens) + evenRank;
    first += std::ssize(odds) * std::ssize(evens);
  }
  return -1;
}

// Returns the number in the symbol, or -1 when the check character is wrong.
int64_t ReadLimited(const std::string& modules) {
  Widths elements;
  for (size_t i = 0; i < modules.size(); ++i)
    if (i == 0 || modules[i] != modules[i - 1])
      elements.push_back(1);
    else
      ++elements.back();
  if (elements.size() != 46) return -1;
  const Widths left(elements.begin() + 2, elements.begin() + 16);
  const Widths right(elements.begin() + 30, elements.begin() + 44);
  int check = 0;
  int weight = 1;
  for (const Widths& character : {left, right})
    for (const int width : character) {
      check += weight * width;
      weight = weight * 3 % 89;
    }
  if (!std::equal(elements.begin() + 16, elements.begin() + 30,
                  std::begin(barq::kDatabarLimitedChecks[check % 89])))
    return -1;
  return ValueOf(left) * 2013571 + ValueOf(right);
}

TEST(DataBarLimited, ReadsBack) {
  for (const char* digits : {"0000000000000", "0000002013571", "0950110153000", "1234567890123",
                             "1999999999999", "0368617010007", "1001287020144"}) {
    const DataBarResult symbol = CallDataBar(base::ToUtf16(digits), {30});
    EXPECT_EQ(symbol.Result, 0);
    EXPECT_EQ(symbol.Width, 74);
    EXPECT_EQ(ReadLimited(symbol.ModuleRows()[0]), std::stoll(digits));
    // With a composite component, the value is higher by a fixed amount, and the linear symbol is
    // the lowest row.
    const DataBarResult linked = CallDataBar(base::ToUtf16(digits), {30}, u"(10)ABC");
    EXPECT_EQ(ReadLimited(linked.ModuleRows().back().substr(0, 74)),
              std::stoll(digits) + 2015133531096);
  }
}

}  // namespace
