#include <gtest/gtest.h>

#include <QPainter>

#include "drawing/colors/color_shades.h"
#include "drawing/controls/borders/borders.h"
#include "drawing/controls/borders/frames.h"
#include "drawing/controls/scroll_bars/faces.h"
#include "drawing/controls/scroll_bars/slider_arrows.h"

namespace orv {
namespace {

const QColor kPaper(1, 2, 3);

template <typename F>
QImage Painted(int width, int height, F draw) {
  QImage image(width, height, QImage::Format_RGB32);
  image.fill(kPaper);
  QPainter painter(&image);
  draw(painter, TRect(0, 0, width, height));
  return image;
}

// Returns a character for each pixel: '.' for the background, the number of the colour in the list,
// counted from 1, or '?'.
QStringList Map(const QImage& image, std::initializer_list<TColor> colors) {
  QStringList rows;
  for (int y = 0; y < image.height(); ++y) {
    QString row;
    for (int x = 0; x < image.width(); ++x) {
      const QColor pixel = image.pixelColor(x, y);
      const auto found =
          std::ranges::find_if(colors, [&](TColor c) { return ToQColor(c) == pixel; });
      row += pixel == kPaper         ? QChar('.')
             : found == colors.end() ? QChar('?')
                                     : QChar('1' + static_cast<int>(found - colors.begin()));
    }
    rows += row;
  }
  return rows;
}

TEST(Borders, DrawOnlyTheirEdges) {
  using enum TZWDeBorder;
  using enum TZWDeBorderEdge;
  const TColor highlight = zwdGetBtnHighlightOf(clSilver);
  const TColor shadow = zwdGetBtnShadowOf(clSilver);
  const auto bevel = [](TZWDeBorder border, TZWDeBorderEdges edges) {
    return [=](QPainter& painter, const TRect& r) {
      zwdDrawBevel(painter, r, clSilver, clRed, true, border, edges);
    };
  };
  EXPECT_EQ(Map(Painted(5, 4, bevel(zwdcbRaised, {zwdbeTop, zwdbeLeft})), {highlight, shadow}),
            QStringList({"11111", "1....", "1....", "....."}));
  EXPECT_EQ(Map(Painted(5, 4, bevel(zwdcbRaised, kAllEdges)), {highlight, shadow}),
            QStringList({"11111", "1...2", "1...2", "22222"}));
  // The corners between two drawn edges are cut off and show the background.
  EXPECT_EQ(Map(Painted(7, 6, bevel(zwdcbFlatRounded, {zwdbeTop, zwdbeLeft, zwdbeRight})),
                {clSilver, clRed}),
            QStringList({"2211122", "21...12", "1.....1", "1.....1", "1.....1", "1.....1"}));
  // The rectangle is too narrow for round corners.
  EXPECT_EQ(Map(Painted(3, 4, bevel(zwdcbFlatRounded, kAllEdges)), {clSilver, clRed}),
            QStringList({"111", "1.1", "1.1", "111"}));
  // The system style always draws all four sides.
  EXPECT_EQ(Map(Painted(5, 5,
                        [](QPainter& painter, const TRect& r) {
                          zwdDrawEdge(painter, r, clRed, clNone, false, zwdcb3DRaised, zwdbeTop);
                        }),
                {cl3DLight, cl3DDkShadow, clBtnHighlight, clBtnShadow}),
            QStringList({"11111", "13332", "13.42", "14442", "22222"}));
}

TEST(Borders, FillTheWidthThatTheyTake) {
  for (int i = 1; i <= static_cast<int>(TZWDeBorder::zwdcbFlatBold); ++i) {
    const auto border = static_cast<TZWDeBorder>(i);
    for (const auto draw : {&zwdDrawBevel, &zwdDrawEdge}) {
      const QImage image = Painted(9, 9, [&](QPainter& painter, const TRect& r) {
        draw(painter, r, clSilver, clNone, false, border, kAllEdges);
      });
      const int width = WidthOf(border);
      EXPECT_NE(image.pixelColor(width - 1, 4), kPaper) << i;
      EXPECT_NE(image.pixelColor(9 - width, 4), kPaper) << i;
      EXPECT_EQ(image.pixelColor(width, 4), kPaper) << i;
      EXPECT_EQ(image.pixelColor(8 - width, 4), kPaper) << i;
    }
  }
}

TEST(Frames, LeaveTheRectangleInside) {
  TRect rect;
  const auto frame = [&](TColor top, int corner, bool force) {
    return [=, &rect](QPainter& painter, const TRect& r) {
      rect = r;
      zwdFrame3D(painter, rect, top, clBlue, 1, corner, force);
    };
  };
  EXPECT_EQ(Map(Painted(5, 5, frame(clRed, 2, true)), {clRed, clBlue}),
            QStringList({".112.", "1...2", "1...2", "1...2", ".222."}));
  EXPECT_EQ(rect, TRect(1, 1, 4, 4));
  EXPECT_EQ(Map(Painted(4, 4, frame(clNone, 0, false)), {clRed, clBlue}),
            QStringList({"...2", "...2", "...2", "2222"}));
  EXPECT_EQ(Map(Painted(4, 1, frame(clRed, 0, true)), {clRed, clBlue}), QStringList({"2222"}));
  EXPECT_TRUE(rect.IsEmpty());
}

TEST(Frames, DotTheFocusRectangle) {
  const QImage image = Painted(5, 5, [](QPainter& painter, const TRect& r) {
    painter.fillRect(r.ToQt(), Qt::white);
    zwdDrawFocusRect(painter, {0, 0, 5, 5}, clBlack);
  });
  EXPECT_EQ(Map(image, {clBlack, clWhite}),
            QStringList({"12121", "22222", "12221", "22222", "12121"}));
}

TEST(Faces, AreFlatWhilePressed) {
  for (const auto kind : {TZWDeScrollbarKind::zwdskHorizontal, TZWDeScrollbarKind::zwdskVertical}) {
    const auto face = [&](bool pressed) {
      return Painted(12, 12, [&](QPainter& painter, const TRect& r) {
        zwdDraw3DFace(kind, painter, r, clSilver, false, pressed, true);
      });
    };
    const QColor flat = ToQColor(zwdBlendColor(clSilver, -64));
    EXPECT_EQ(face(true).pixelColor(2, 2), flat);
    EXPECT_EQ(face(true).pixelColor(9, 9), flat);
    EXPECT_NE(face(false).pixelColor(2, 2), face(false).pixelColor(9, 9));
  }
}

TEST(SliderArrows, PointInFourDirections) {
  const auto arrow = [](TSliderProc* draw, TPoint tip) {
    return Map(Painted(7, 7,
                       [&](QPainter& painter, const TRect&) {
                         draw(painter, tip, 4, 2, TZWDeThumbStyle::zwtsMac, false, clNone, clRed);
                       }),
               {clRed});
  };
  EXPECT_EQ(
      arrow(zwdDrawDownSlider, {4, 2}),
      QStringList({".......", ".......", "...1...", "..111..", ".11111.", ".......", "......."}));
  EXPECT_EQ(arrow(zwdDrawUpSlider, {4, 4}), QStringList({".......", ".......", ".11111.", "..111..",
                                                         "...1...", ".......", "......."}));
  EXPECT_EQ(
      arrow(zwdDrawRightSlider, {2, 4}),
      QStringList({".......", "....1..", "...11..", "..111..", "...11..", "....1..", "......."}));
  EXPECT_EQ(
      arrow(zwdDrawLeftSlider, {4, 4}),
      QStringList({".......", "..1....", "..11...", "..111..", "..11...", "..1....", "......."}));
}

// The plates are lit from the top left, whichever way the arrow points.
TEST(SliderArrows, ArePlatesLitFromTheTopLeft) {
  using enum TZWDeThumbStyle;
  for (const TZWDeThumbStyle style : {zwtsPSNew, zwtsWindows}) {
    const auto plate = [&](TSliderProc* draw, TPoint tip) {
      return Painted(20, 20, [&](QPainter& painter, const TRect&) {
        draw(painter, tip, 8, 12, style, false, clNone, clSilver);
      });
    };
    const QColor highlight = ToQColor(zwdGetBtnHighlightOf(clSilver));
    const QColor dark = ToQColor(zwdGet3DDkShadowOf(clSilver));
    const int inset = style == zwtsPSNew ? 1 : 0;
    EXPECT_EQ(plate(zwdDrawUpSlider, {10, 15}).pixelColor(10, 3 + inset), highlight);
    EXPECT_EQ(plate(zwdDrawDownSlider, {10, 3}).pixelColor(10, 15), dark);
    EXPECT_EQ(plate(zwdDrawLeftSlider, {15, 10}).pixelColor(3 + inset, 10), highlight);
    EXPECT_EQ(plate(zwdDrawRightSlider, {3, 10}).pixelColor(15, 10), dark);
  }
}

}  // namespace
}  // namespace orv
