#include "common/graphics/levels.h"

#include <gtest/gtest.h>

#include "common/graphics/hls.h"

namespace orv {
namespace {

using enum TgmChannelSelector;

QImage Picture(std::initializer_list<QRgb> pixels) {
  QImage picture(static_cast<int>(pixels.size()), 1, QImage::Format_ARGB32);
  std::copy(pixels.begin(), pixels.end(), reinterpret_cast<QRgb*>(picture.scanLine(0)));
  return picture;
}

TEST(Levels, StretchEachColorOverTheWholeRange) {
  QImage picture = Picture({qRgba(50, 0, 9, 7), qRgb(100, 0, 9), qRgb(150, 255, 9)});
  TzelGimpHistogram histogram;
  histogram.gimp_histogram_calculate(picture);
  // Channel 0 counts the brightest component of each pixel.
  EXPECT_EQ(histogram.gimp_histogram_get_count(0, 0, 254), 2);
  EXPECT_EQ(histogram.gimp_histogram_get_count(5, 0, 255), 9);
  EXPECT_EQ(histogram.gimp_histogram_get_count(1, 9, 8), 0);
  EXPECT_THROW(histogram.gimp_histogram_get_value(1, 256), std::out_of_range);

  TzelLevelsTool tool(picture);
  tool.LevelsStretch(histogram);
  EXPECT_EQ(tool.Levels().Curve(1).LowInput, 50);
  EXPECT_EQ(tool.Levels().Curve(1).HighInput, 150);
  tool.Map(picture, {csRed, csGreen, csBlue});
  // Blue has the same value in all pixels, so it becomes black.
  EXPECT_EQ(picture.pixel(0, 0), qRgba(0, 0, 0, 7));
  EXPECT_EQ(picture.pixel(1, 0), qRgb(128, 0, 0));
  EXPECT_EQ(picture.pixel(2, 0), qRgb(255, 255, 0));
  const auto blue = tool.LUTSetup(3)[2];
  EXPECT_EQ(blue[9], 0);
  EXPECT_EQ(blue[10], 255);
}

TEST(Levels, BendTheChosenColors) {
  const QImage source = Picture({qRgba(64, 65, 66, 7)});
  TzelLevelsTool tool(source);
  QImage result;
  tool.Map(result, {});
  EXPECT_EQ(result, source);

  // With a gamma of 1, the table rounds odd entries up by one.
  tool.Map(result, {csRed, csGreen, csBlue});
  EXPECT_EQ(result.pixel(0, 0), qRgba(64, 66, 66, 7));

  tool.SetLevelsGamma(2);
  tool.Map(result, csRed);
  EXPECT_EQ(result.pixel(0, 0), qRgba(128, 65, 66, 7));
  tool.Map(result, csGrayscale);
  EXPECT_EQ(result.pixel(0, 0), qRgba(130, 130, 130, 7));
}

TEST(Levels, IgnoreChannelsThatAreNotThere) {
  TzelLevels levels;
  levels.SetCurve(5, {2, 3, 4, 5, 6});
  EXPECT_EQ(levels.Curve(5).Gamma, 1);
  EXPECT_EQ(levels.Curve(5).HighInput, 0);
}

TEST(Hls, HasTheRangesOfTheColorDialogs) {
  using TzelGraphicUtils::RGBtoHLSRange;
  EXPECT_EQ(RGBtoHLSRange(qRgb(255, 0, 0)), (THlsColor{0, 120, 240}));
  EXPECT_EQ(RGBtoHLSRange(qRgb(0, 0, 255)), (THlsColor{159, 120, 240}));
  EXPECT_EQ(RGBtoHLSRange(qRgb(255, 255, 255)), (THlsColor{0, 240, 0}));
  EXPECT_EQ(RGBtoHLSRange(qRgba(0, 0, 0, 9)), (THlsColor{0, 0, 0}));
  EXPECT_EQ(RGBtoHLSRange(qRgb(200, 100, 120)), (THlsColor{231, 141, 114}));
}

}  // namespace
}  // namespace orv
