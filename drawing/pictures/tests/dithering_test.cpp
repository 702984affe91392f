#include "drawing/pictures/dithering.h"

#include <gtest/gtest.h>

namespace orv {
namespace {

double WhiteShare(const QImage& image, const QRect& area) {
  int white = 0;
  for (int y = area.top(); y <= area.bottom(); ++y) {
    for (int x = area.left(); x <= area.right(); ++x) white += qGray(image.pixel(x, y)) == 255;
  }
  return static_cast<double>(white) / area.width() / area.height();
}

constexpr TDitherMode kDiffusions[] = {
    TDitherMode::dmFloydSteinberg,    TDitherMode::dmStucki,        TDitherMode::dmSierra,
    TDitherMode::dmJarvisJudiceNinke, TDitherMode::dmStevensonArce, TDitherMode::dmBurkes};

TEST(Dithering, KeepsTheBrightnessOfGreys) {
  std::vector<QImage> results;
  for (const int grey : {20, 64, 128, 200, 240}) {
    QImage image(203, 200, QImage::Format_RGB32);
    image.fill(qRgb(grey, grey, grey));
    for (const TDitherMode mode : kDiffusions) {
      results.push_back(Dither(image, mode));
      EXPECT_NEAR(WhiteShare(results.back(), image.rect()), grey / 255.0, 0.01)
          << grey << " in mode " << static_cast<int>(mode);
      EXPECT_EQ(std::ranges::count(results, results.back()), 1);
    }
    EXPECT_EQ(WhiteShare(Dither(image, TDitherMode::dmNearest), image.rect()), grey >= 128);
  }
}

TEST(Dithering, SpreadsTheErrorByBurkesWeights) {
  // The first pixel turns black. Its remainder of 96 is spread, and the neighbours get 24, 12 and 6
  // of it.
  const auto neighbourIsWhite = [](QPoint at, int grey) {
    QImage image(3, 2, QImage::Format_RGB32);
    image.fill(Qt::black);
    image.setPixel(0, 0, qRgb(96, 96, 96));
    image.setPixel(at, qRgb(grey, grey, grey));
    return Dither(image, TDitherMode::dmBurkes).pixelIndex(at) == 1;
  };
  const std::pair<QPoint, int> shares[] = {
      {{1, 0}, 24}, {{2, 0}, 12}, {{0, 1}, 24}, {{1, 1}, 12}, {{2, 1}, 6}};
  for (const auto& [at, share] : shares) {
    EXPECT_TRUE(neighbourIsWhite(at, 128 - share)) << at.x() << "," << at.y();
    EXPECT_FALSE(neighbourIsWhite(at, 127 - share)) << at.x() << "," << at.y();
  }
}

}  // namespace
}  // namespace orv
