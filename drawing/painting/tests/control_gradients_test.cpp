#include "drawing/painting/control_gradients.h"

#include <gtest/gtest.h>

#include <QPainter>

#include "drawing/painting/rainbows.h"

namespace orv {
namespace {

template <typename Fill>
QImage Painted(int width, int height, Fill fill) {
  // The image has a margin of one pixel, to detect painting outside the rectangle.
  QImage image(width + 2, height + 2, QImage::Format_RGB32);
  image.fill(Qt::gray);
  QPainter painter(&image);
  fill(painter, TRect(1, 1, width + 1, height + 1));
  painter.end();
  for (int x = 0; x < image.width(); ++x) {
    EXPECT_EQ(image.pixelColor(x, 0), QColor(Qt::gray));
    EXPECT_EQ(image.pixelColor(x, height + 1), QColor(Qt::gray));
  }
  return image.copy(1, 1, width, height);
}

TEST(ControlGradients, RunFromTheNamedSide) {
  struct {
    TZWDeGradient Gradient;
    QPoint Red;
    QPoint Blue;
  } const cases[] = {{TZWDeGradient::zwdgLeftToRight, {0, 2}, {9, 2}},
                     {TZWDeGradient::zwdgRightToLeft, {9, 2}, {0, 2}},
                     {TZWDeGradient::zwdgTopToBottom, {2, 0}, {2, 9}},
                     {TZWDeGradient::zwdgBottomToTop, {2, 9}, {2, 0}}};
  for (const auto& c : cases) {
    const QImage banded = Painted(10, 10, [&](QPainter& painter, const TRect& rect) {
      zwdFillGradientRect(painter, rect, 255, c.Gradient, clRed, clBlue);
    });
    EXPECT_EQ(banded.pixelColor(c.Red), QColor(Qt::red));
    EXPECT_EQ(banded.pixelColor(c.Blue), QColor(Qt::blue));
    const QImage smooth = Painted(10, 10, [&](QPainter& painter, const TRect& rect) {
      zwdDrawGradient(painter, rect, c.Gradient, clRed, clBlue);
    });
    EXPECT_GT(smooth.pixelColor(c.Red).red(), 230);
    EXPECT_GT(smooth.pixelColor(c.Blue).blue(), 230);
  }
}

TEST(ControlGradients, CoverWideRectanglesWithFewBands) {
  const QImage image = Painted(1000, 3, [](QPainter& painter, const TRect& rect) {
    zwdFillGradientRectHorizontal(painter, rect, clBlack, clWhite, 4, false);
  });
  int changes = 0;
  for (int x = 1; x < 1000; ++x) changes += image.pixel(x, 1) != image.pixel(x - 1, 1);
  EXPECT_EQ(changes, 4);
  EXPECT_EQ(image.pixelColor(999, 1), QColor(Qt::white));
}

TEST(ControlGradients, GiveEachCornerItsColour) {
  const auto corners = [](const QImage& image) {
    return QList<QRgb>{image.pixel(0, 0), image.pixel(39, 0), image.pixel(0, 29),
                       image.pixel(39, 29)};
  };
  EXPECT_EQ(corners(Painted(40, 30,
                            [](QPainter& painter, const TRect& rect) {
                              zwdDrawFourGradient(painter, rect, clRed, clLime, clBlue, clWhite);
                            })),
            (QList<QRgb>{0xFFFF0000, 0xFF00FF00, 0xFF0000FF, 0xFFFFFFFF}));
  EXPECT_EQ(corners(Painted(40, 30,
                            [](QPainter& painter, const TRect& rect) {
                              zwdDrawTriGradient(painter, rect, clRed, clLime, clBlue);
                            })),
            (QList<QRgb>{0xFFFF0000, 0xFF00FF00, 0xFFFF0000, 0xFF0000FF}));
  EXPECT_EQ(corners(Painted(400, 300,
                            [](QPainter& painter, const TRect& rect) {
                              zwdFastFillTriGradient(painter, rect, clBlack, clBlack, clWhite);
                            }))[0],
            0xFF000000);
}

TEST(ControlGradients, TellTheColourAtAPoint) {
  const TRect rect(10, 10, 110, 60);
  const auto across = [&](int x, bool reverse) {
    return zwdHorizontalGradientColorOf({x, 500}, rect, clBlack, clWhite, 255, reverse);
  };
  EXPECT_EQ(across(0, false), clBlack);
  EXPECT_EQ(across(200, false), clWhite);
  EXPECT_EQ(across(0, true), clWhite);
  EXPECT_EQ(across(60, false), (TRgb{129, 129, 129}));
  EXPECT_EQ(zwdVerticalGradientColorOf({20, 10}, rect, clRed, clBlue, 255, true), clBlue);
  EXPECT_EQ(zwdVerticalGradientColorOf({0, 10}, rect, clRed, clBlue, 255, true), clRed);
  EXPECT_EQ(zwdGradientFourColorOf({10, 10}, rect, clRed, clBlue, clLime, clWhite, 255), clRed);
}

TEST(Rainbows, HaveSixBandsInTheirOrder) {
  const auto edges = [](bool reverse) {
    const QImage image = Painted(4, 60, [&](QPainter& painter, const TRect& rect) {
      zwdFillVerticalRainbow(painter, rect, reverse);
    });
    QList<QRgb> colors;
    for (int y = 0; y < 60; y += 10) colors += image.pixel(2, y);
    return colors;
  };
  EXPECT_EQ(edges(false),
            (QList<QRgb>{0xFFFF0000, 0xFFFFFF00, 0xFF00FF00, 0xFF00FFFF, 0xFF0000FF, 0xFFFF00FF}));
  EXPECT_EQ(edges(true),
            (QList<QRgb>{0xFFFF0000, 0xFFFF00FF, 0xFF0000FF, 0xFF00FFFF, 0xFF00FF00, 0xFFFFFF00}));
}

}  // namespace
}  // namespace orv
