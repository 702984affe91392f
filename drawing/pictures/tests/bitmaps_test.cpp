#include "drawing/pictures/bitmaps.h"

#include <gtest/gtest.h>

#include "common/errors.h"
#include "drawing/pictures/bitmap_shrinking.h"

namespace orv {
namespace {

TEST(Bitmaps, GiveTheRegionOfTheOtherColours) {
  QImage image(5, 3, QImage::Format_RGB32);
  image.fill(qRgb(10, 20, 30));
  const TRgb color{10, 20, 30};
  EXPECT_TRUE(zwdCreateRegion(image, color, 0, 0, 0).isEmpty());
  image.setPixel(0, 0, qRgb(12, 20, 30));
  image.setPixel(4, 1, qRgb(9, 20, 30));
  EXPECT_EQ(zwdCreateRegion(image, color, 0, 0, 0), QRegion(0, 0, 1, 1).united(QRect(4, 1, 1, 1)));
  // The tolerance includes brighter colours but no darker ones.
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

TEST(Bitmaps, KeepTheirThinLinesWhenTheyShrink) {
  QImage lines(100, 100, QImage::Format_RGB32);
  lines.fill(Qt::white);
  for (int y = 0; y < 100; ++y) lines.setPixel(37, y, qRgb(0, 0, 0));
  const QImage shrunk = ShrinkKeepingBlack(lines, {10, 200});
  EXPECT_EQ(shrunk.size(), QSize(10, 100));
  EXPECT_EQ(shrunk.pixelColor(3, 50), QColor(Qt::black));
  EXPECT_EQ(shrunk.pixelColor(4, 50), QColor(Qt::white));
}

}  // namespace
}  // namespace orv
