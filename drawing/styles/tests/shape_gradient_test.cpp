#include "drawing/styles/shape_gradient.h"

#include <gtest/gtest.h>

#include <QPainter>

#include "drawing/xml/xml_values.h"

namespace orv {
namespace {

using Style = TZWDeShapeGradientStyle;

// Stands in for a shape: the gradient only needs its colour.
struct Shape : TColorOwner {
  TColor GetColor() const override { return Color; }
  void SetColor(TColor color) override { Color = color; }
  TColor Color = clWhite;
};

QImage Painted(const TZWDeShapeGradient& gradient, int width, int height) {
  QImage image(width, height, QImage::Format_RGB32);
  image.fill(Qt::blue);
  QPainter painter(&image);
  gradient.Paint(painter, {0, 0, width, height});
  return image;
}

TEST(GradientColors, FollowShiftAndRotation) {
  const TRgb black;
  const TRgb white{255, 255, 255};
  const auto red = [&](int shift, int rotation, int at) {
    return GradientColors(black, white, shift, rotation)[at].R;
  };
  for (const int at : {0, 1, 128, 255}) {
    EXPECT_EQ(red(0, 0, at), at);
    EXPECT_EQ(red(0, 100, at), 255 - at);
    EXPECT_EQ(red(0, -100, at), 255 - at);
    EXPECT_EQ(red(100, 0, at), 255);
    EXPECT_EQ(red(-100, 0, at), 0);
  }
  // At a rotation of 50, the colour changes up to the middle and then back. At -50 it is the other
  // way round.
  EXPECT_EQ(red(0, 50, 127), 255);
  EXPECT_EQ(red(0, 50, 255), 0);
  EXPECT_EQ(red(0, -50, 128), 0);
  EXPECT_EQ(red(0, -50, 255), 255);
}

TEST(GradientPattern, HasTheBeginColourWhereEachStyleStarts) {
  struct {
    Style Value;
    QPoint Begin, End;
  } const cases[] = {
      {Style::zwdgsRadialC, {181, 180}, {0, 0}},    {Style::zwdgsRadialT, {180, 0}, {0, 180}},
      {Style::zwdgsRadialBR, {180, 180}, {0, 0}},   {Style::zwdgsLinearH, {0, 0}, {255, 0}},
      {Style::zwdgsLinearV, {0, 0}, {0, 255}},      {Style::zwdgsReflectedH, {0, 256}, {0, 0}},
      {Style::zwdgsReflectedV, {255, 0}, {511, 0}}, {Style::zwdgsDiagonalLF, {0, 0}, {127, 128}},
      {Style::zwdgsDiagonalLB, {127, 0}, {0, 128}}, {Style::zwdgsDiagonalRF, {255, 0}, {0, 0}},
      {Style::zwdgsDiagonalRB, {9, 9}, {255, 0}},   {Style::zwdgsArrowL, {128, 128}, {0, 0}},
      {Style::zwdgsArrowR, {0, 127}, {128, 0}},     {Style::zwdgsArrowU, {128, 128}, {0, 0}},
      {Style::zwdgsArrowD, {127, 0}, {0, 128}},     {Style::zwdgsDiamond, {128, 127}, {0, 0}},
      {Style::zwdgsButterfly, {0, 128}, {127, 0}},
  };
  const auto colors = GradientColors({}, {255, 255, 255}, 0, 0);
  for (const auto& c : cases) {
    const QImage pattern = GradientPattern(c.Value, colors);
    EXPECT_LE(qRed(pattern.pixel(c.Begin)), 1) << static_cast<int>(c.Value);
    EXPECT_GE(qRed(pattern.pixel(c.End)), 254) << static_cast<int>(c.Value);
  }
}

TEST(ShapeGradient, SharesItsBeginColourWithTheShape) {
  Shape shape;
  TZWDeShapeGradient gradient(&shape);
  int changes = 0;
  gradient.OnChange = [&] { ++changes; };
  gradient.SetColorBegin(clRed);
  EXPECT_EQ(shape.Color, clRed);
  EXPECT_EQ(changes, 1);

  // When the brush changes the shape's colour, the gradient must follow on the screen and in files.
  shape.Color = clBlue;
  gradient.SetStyle(Style::zwdgsLinearH);
  EXPECT_EQ(Painted(gradient, 100, 10).pixelColor(0, 5), QColor(Qt::blue));
  pugi::xml_document document;
  gradient.SaveToXML(document);
  EXPECT_EQ(xml::ReadColor(document, "ColorBegin", clNone), clBlue);

  Shape loaded;
  TZWDeShapeGradient copy(&loaded);
  copy.LoadFromXML(document);
  EXPECT_EQ(loaded.Color, clBlue);
  EXPECT_EQ(Painted(copy, 50, 50), Painted(gradient, 50, 50));
}

TEST(ShapeGradient, IsStoredAsXml) {
  TZWDeShapeGradient gradient;
  gradient.AssignRec({clLime, clWhite, true, 30, -40, Style::zwdgsDiamond});
  pugi::xml_document document;
  const pugi::xml_node node = document.append_child("Gradient");
  gradient.SaveToXML(node);
  EXPECT_EQ(xml::ToText(node),
            "<Gradient><ColorBegin>65280</ColorBegin><ColorEnd>16777215</ColorEnd>"
            "<Reverse>1</Reverse><Rotation>30</Rotation><Shift>-40</Shift><Style>22</Style>"
            "</Gradient>");

  ASSERT_TRUE(
      xml::Parse(document, "<a><Rotation>200</Rotation><Shift>-128</Shift><Style>24</Style></a>"));
  gradient.LoadFromXML(document.child("a"));
  EXPECT_EQ(gradient.Rotation(), -56);
  EXPECT_EQ(gradient.Shift(), -100);
  EXPECT_EQ(gradient.Style(), Style::zwdgsDiamond);
  gradient.SetShift(-150);
  EXPECT_EQ(gradient.Shift(), -100);
}

TEST(ShapeGradient, PaintsNeutralColoursOrNothing) {
  TZWDeShapeGradient gradient;
  EXPECT_EQ(Painted(gradient, 10, 10).pixelColor(5, 5), QColor(Qt::blue));
  gradient.SetStyle(Style::zwdgsLinearV);
  gradient.SetInvisible(true);
  const QImage image = Painted(gradient, 10, 300);
  EXPECT_EQ(image.pixelColor(5, 0), QColor(192, 192, 192));
  EXPECT_EQ(image.pixelColor(5, 299), QColor(Qt::white));
  gradient.SetColorEnd(clNone);
  EXPECT_EQ(Painted(gradient, 10, 10).pixelColor(5, 5), QColor(Qt::blue));
}

}  // namespace
}  // namespace orv
