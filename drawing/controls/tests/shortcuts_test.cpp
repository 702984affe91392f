#include "drawing/controls/base/shortcuts.h"

#include <gtest/gtest.h>

namespace orv {
namespace {

TEST(Shortcuts, AreNamed) {
  const struct {
    int ShortCut;
    const char* Text;
  } cases[] = {
      {0x6041, "Ctrl+Shift+A"},       {0x4074, "Ctrl+F5"}, {0x0008, "BkSp"}, {0x8030, "Alt+0"},
      {0xE087, "Ctrl+Shift+Alt+F24"}, {0x4070, "Ctrl+F1"}};
  for (const auto& c : cases) {
    EXPECT_EQ(zwdShortCutToText(TShortCut(c.ShortCut)), c.Text);
    EXPECT_EQ(zwdTextToShortCut(c.Text), TShortCut(c.ShortCut)) << c.Text;
  }
  EXPECT_EQ(zwdTextToShortCut("^f5"), TShortCut{0x4074});
  EXPECT_EQ(zwdTextToShortCut("ctrl+shift+a"), TShortCut{0x6041});
  EXPECT_EQ(zwdTextToShortCut("Shift+"), TShortCut{});
  EXPECT_EQ(zwdTextToShortCut("Ctrl+Nothing"), TShortCut{});
  // The digits of the number pad have the same names as the other digits.
  EXPECT_EQ(zwdShortCutToText(TShortCut{0x8060}), "Alt+0");
  EXPECT_EQ(zwdShortCut('A', Qt::ShiftModifier | Qt::ControlModifier), TShortCut{0x6041});
  EXPECT_EQ(zwdShortCut(0x141, Qt::ShiftModifier), TShortCut{});
}

}  // namespace
}  // namespace orv
