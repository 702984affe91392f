#include "common/set.h"

#include <gtest/gtest.h>

#include <vector>

namespace orv {
namespace {

enum class Style { Bold, Italic, Underline, Last = 63 };

// These are compile-time tests. A constant expression also proves that no shift overflows.
constexpr TSet kSlanted{Style::Italic, Style::Last};
static_assert(kSlanted.Contains(Style::Last) && !kSlanted.Contains(Style::Bold));
static_assert(kSlanted + Style::Bold - Style::Last == TSet{Style::Bold, Style::Italic});
static_assert(kSlanted * TSet{Style::Bold, Style::Last} == Style::Last);
static_assert(TSet(Style::Last) <= kSlanted && kSlanted >= TSet<Style>() &&
              !(kSlanted <= Style::Last));
static_assert(TSet<Style>::FromBits(0b101) == TSet{Style::Underline, Style::Bold});
static_assert((kSlanted + Style::Bold).Size() == 3);

TEST(Set, IsWalkedInOrder) {
  std::vector<Style> members;
  for (const Style style : kSlanted + Style::Bold) members.push_back(style);
  EXPECT_EQ(members, (std::vector{Style::Bold, Style::Italic, Style::Last}));
}

}  // namespace
}  // namespace orv
