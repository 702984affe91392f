#include "drawing/painting/smoothing.h"

#include <gtest/gtest.h>

#include "drawing/testing/sample_shapes.h"

namespace orv::testing {
namespace {

QImage Painted(TZWDeShapeBase& shape, const TzelDeviceCapsInfo* device, int ratio = 1) {
  QImage image(QSize(120, 120) * ratio, QImage::Format_RGB32);
  image.setDevicePixelRatio(ratio);
  image.fill(Qt::white);
  QPainter canvas(&image);
  canvas.setRenderHint(QPainter::NonCosmeticBrushPatterns);
  shape.Paint(canvas, 0, 0, 1, 0, device);
  EXPECT_FALSE(canvas.testRenderHint(QPainter::Antialiasing));
  EXPECT_TRUE(canvas.worldTransform().isIdentity());
  return image;
}

int GreyPixels(const QImage& image, const QRect& part) {
  int count = 0;
  for (int y = part.top(); y <= part.bottom(); ++y)
    for (int x = part.left(); x <= part.right(); ++x) count += qGray(image.pixel(x, y)) % 255 != 0;
  return count;
}

int GreyPixels(const QImage& image) {
  return GreyPixels(image, image.rect());
}

TEST(Smoothing, CurvesAndTurnedBoxesAreSmoothButNotForAPrinter) {
  const TzelDeviceCapsInfo display;
  const TzelDeviceCapsInfo printer{.Technology = TzelDeviceCapsInfo::kRasterPrinter};
  const auto ellipse = MakeShape<TSampleEllipse>(TRectF(20, 30, 100, 90));
  const auto box = MakeShape<TSampleBox>(TRectF(20, 30, 100, 90));
  EXPECT_EQ(GreyPixels(Painted(*box, nullptr)), 0);
  box->SetRotation(20);
  for (TZWDeShapeBase* shape : std::initializer_list<TZWDeShapeBase*>{ellipse.get(), box.get()}) {
    EXPECT_GT(GreyPixels(Painted(*shape, nullptr)), 100);
    EXPECT_GT(GreyPixels(Painted(*shape, &display)), 100);
    EXPECT_EQ(GreyPixels(Painted(*shape, &printer)), 0);
  }
}

TEST(Smoothing, UprightPiecesOfALineStaySharpAtEveryWidth) {
  const TPointF points[] = {{10, 20}, {80, 20}, {110, 100}};
  const auto line = MakeShape<TSampleLine>(points);
  for (const int ratio : {1, 2}) {
    for (const int width : {1, 2, 3, 4}) {
      line->Pen().SetCPenWidth(width);
      const QImage image = Painted(*line, nullptr, ratio);
      EXPECT_EQ(GreyPixels(image, {30 * ratio, 0, 20, 60}), 0) << width << " at " << ratio;
      EXPECT_EQ(image.pixelColor(40 * ratio, 20 * ratio), Qt::black);
      EXPECT_GT(GreyPixels(image), 50);
    }
  }
}

// Moiré would show as stripes of the hatch that are darker than others.
TEST(Smoothing, ATurnedHatchIsEvenlyDark) {
  const auto box = MakeShape<TSampleBox>(TRectF(-40, -40, 160, 160));
  box->Brush().AssignRec({clBlack, TBrushStyle::bsFDiagonal});
  box->SetRotation(43);
  const QImage image = Painted(*box, nullptr);
  std::vector<int> inks;
  for (int x = 20; x < 100; ++x) {
    int& ink = inks.emplace_back();
    for (int y = 3; y < 116; ++y) ink += 255 - qGray(image.pixel(x, y));
  }
  const auto [least, most] = std::ranges::minmax(inks);
  EXPECT_LT(most, least * 1.15);
}

}  // namespace
}  // namespace orv::testing
