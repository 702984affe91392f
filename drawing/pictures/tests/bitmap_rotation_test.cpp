#include "drawing/pictures/bitmap_rotation.h"

#include <gtest/gtest.h>

namespace orv {
namespace {

using Style = TZWDeBitmapRotationstyle;

// Returns a white image with a red pixel in the top left corner.
QImage Marked(int width, int height) {
  QImage image(width, height, QImage::Format_RGB888);
  image.fill(Qt::white);
  image.setPixelColor(0, 0, Qt::red);
  return image;
}

TEST(BitmapRotation, MovesTheTopLeftPixel) {
  struct {
    Style Turn;
    QSize Size;
    QPoint Red;
  } const cases[] = {{Style::brs0, {3, 2}, {0, 0}},         {Style::brs90, {2, 3}, {1, 0}},
                     {Style::brs180, {3, 2}, {2, 1}},       {Style::brs270, {2, 3}, {0, 2}},
                     {Style::brsHorMirror, {3, 2}, {2, 0}}, {Style::brsVerMirror, {3, 2}, {0, 1}}};
  for (const auto& c : cases) {
    const QImage turned = Rotation90(Marked(3, 2), c.Turn);
    EXPECT_EQ(turned.size(), c.Size);
    EXPECT_EQ(turned.pixelColor(c.Red), QColor(Qt::red)) << static_cast<int>(c.Turn);
  }
  EXPECT_EQ(RotateBitmap90(Marked(3, 2), 180), RotateBitmap90(Marked(3, 2), 270));
  EXPECT_EQ(RotateBitmap90(Marked(3, 2), 90).depth(), 32);
}

TEST(BitmapRotation, GrowsWithTheAngle) {
  QImage blue(100, 50, QImage::Format_RGB32);
  blue.fill(Qt::blue);
  EXPECT_EQ(RotateBitmapAnyAngle(blue, 90, clNone).size(), QSize(50, 100));
  const QImage turned = RotateBitmapAnyAngle(blue, 45, clNone);
  EXPECT_EQ(turned.size(), QSize(106, 106));
  EXPECT_EQ(turned.pixelColor(53, 53), QColor(Qt::blue));
  EXPECT_EQ(turned.pixelColor(2, 2), QColor(Qt::white));
  // The picture is turned clockwise, so its left end points up.
  EXPECT_EQ(turned.pixelColor(25, 25), QColor(Qt::blue));
  EXPECT_EQ(turned.pixelColor(25, 80), QColor(Qt::white));
}

}  // namespace
}  // namespace orv
