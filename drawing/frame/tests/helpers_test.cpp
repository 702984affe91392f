#include <gtest/gtest.h>

#include "common/errors.h"
#include "drawing/frame/helpers/bitmaps.h"
#include "drawing/frame/helpers/shortcuts.h"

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
  // The digits of the number pad share their names with the others.
  EXPECT_EQ(zwdShortCutToText(TShortCut{0x8060}), "Alt+0");
  EXPECT_EQ(zwdShortCut('A', Qt::ShiftModifier | Qt::ControlModifier), TShortCut{0x6041});
  EXPECT_EQ(zwdShortCut(0x141, Qt::ShiftModifier), TShortCut{});
}

TEST(Bitmaps, GiveTheRegionOfTheOtherColours) {
  QImage image(5, 3, QImage::Format_RGB32);
  image.fill(qRgb(10, 20, 30));
  const TRgb color{10, 20, 30};
  EXPECT_TRUE(zwdCreateRegion(image, color, 0, 0, 0).isEmpty());
  image.setPixel(0, 0, qRgb(12, 20, 30));
  image.setPixel(4, 1, qRgb(9, 20, 30));
  EXPECT_EQ(zwdCreateRegion(image, color, 0, 0, 0), QRegion(0, 0, 1, 1).united(QRect(4, 1, 1, 1)));
  // A tolerance counts upwards only.
  EXPECT_EQ(zwdCreateRegion(image, color, 2, 0, 0), QRegion(4, 1, 1, 1));
}

TEST(Bitmaps, Blend) {
  QImage black(3, 2, QImage::Format_RGB32);
  black.fill(Qt::black);
  QImage white(3, 2, QImage::Format_RGB32);
  white.fill(Qt::white);
  EXPECT_EQ(zwdAlphaBlendBitmaps(black, white, 0).pixelColor(2, 1), QColor(Qt::black));
  EXPECT_EQ(zwdAlphaBlendBitmaps(black, white, 0.25).pixelColor(2, 1), QColor(64, 64, 64));
  EXPECT_THROW(zwdAlphaBlendBitmaps(black, white.copy(0, 0, 2, 2), 0.5), Ezel);
}

}  // namespace
}  // namespace orv
