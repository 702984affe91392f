#include <gtest/gtest.h>

#include "common/font_manager.h"
#include "drawing/testing/compare_geometry.h"
#include "model/objects/primitives/glyph_cache.h"
#include "model/objects/testing/rendering.h"
#include "model/testing/document_fixture.h"

namespace orv {
namespace {

using namespace testing;

TEST(PlainShapes, NestedPolygonsFollowTheFillMode) {
  const auto figure = MakeShape<TZWDeCustomPolyPolygon>();
  for (const TRectF& square : {TRectF(10, 10, 90, 90), TRectF(30, 30, 70, 70)}) {
    auto polygon = MakeShape<TZWDePolygon>();
    for (const TPointF p : square.RectToArray()) polygon->Add(p.x, p.y);
    figure->Add(std::move(polygon));
  }
  figure->Brush().SetColor(clBlack);
  EXPECT_TRUE(IsInked(Render(*figure), 20, 50));
  EXPECT_FALSE(IsInked(Render(*figure), 50, 50));
  figure->PolyFillMode = TzelPolyFillMode::zelpolyfWinding;
  EXPECT_TRUE(IsInked(Render(*figure), 50, 50));

  figure->Resize(-1, 40);
  ExpectNear(figure->GetItem(1)->GetBounds(), {30, 20, 70, 40});
}

TEST(PlainShapes, WhatIsTooSmallForItsFormStillShows) {
  const auto polygon = MakeShape<TZWDePolygon>();
  polygon->Add(10, 10);
  EXPECT_EQ(InkBox(Render(*polygon)), QRect(10, 10, 1, 1));
  polygon->Add(30, 10.2f);
  polygon->Add(50, 9.9f);
  EXPECT_EQ(InkBox(Render(*polygon)).height(), 1);
  EXPECT_GE(InkBox(Render(*polygon)).width(), 40);
}

TEST(Glyphs, StandOnTheBaseLineAndKeepTheirCounters) {
  const TStartedModel model;
  TGlyphCache& face = TGlyphCache::Of("Swiss 721", {});
  const TZWDeChar& letter = *face.Find(U'O')->Shape;
  EXPECT_EQ(letter.Polygons().size(), 2u);
  EXPECT_NEAR(letter.GetBounds().Bottom, 20, 1);

  const auto glyph = MakeShape<TZWDeChar>();
  glyph->AssignOutlines(letter, {});
  glyph->Brush().SetColor(clBlack);
  glyph->SetBounds(20, 30, 100, 200);
  const QImage image = Render(*glyph);
  EXPECT_EQ(InkBox(image), QRect(20, 30, 100, 200));
  EXPECT_FALSE(IsInked(image, 70, 130));

  const TZWDeChar& space = *face.Find(U' ')->Shape;
  EXPECT_TRUE(space.Polygons().empty());
  EXPECT_EQ(space.GetBounds().Width(), face.Find(U' ')->Advance);
}

TEST(Glyphs, HaveStrokesOfAtLeastOneDotOnPaper) {
  const TStartedModel model;
  const auto glyph = MakeShape<TZWDeChar>();
  glyph->AssignOutlines(*TGlyphCache::Of("Swiss 721", {}).Find(U'l')->Shape, {});
  glyph->Brush().SetColor(clBlack);
  const QTransform kUpright, kTurned(0, -1, 1, 0, 0, 60), kMirrored(-1, 0, 0, 1, 60, 0);
  for (const QTransform& transform : {kUpright, kTurned, kMirrored}) {
    for (double x = 20; x < 21; x += 1.0 / 16) {
      glyph->SetBounds(x, 30, 0.7, 12);
      QImage image(QSize(60, 60), QImage::Format_RGB32);
      image.fill(Qt::white);
      QPainter canvas(&image);
      canvas.setTransform(transform);
      glyph->Paint(canvas, 0, 0, 1, 0, &kPaper);
      canvas.end();
      EXPECT_EQ(InkBox(image).size(), transform == kTurned ? QSize(12, 1) : QSize(1, 12)) << x;
    }
  }
}

TEST(Glyphs, OfDarkColorsAreBlackWhereThePrinterHasOneInk) {
  const TStartedModel model;
  const auto glyph = MakeShape<TZWDeChar>();
  glyph->AssignOutlines(*TGlyphCache::Of("Swiss 721", {}).Find(U'l')->Shape, {});
  glyph->SetBounds(20, 30, 5, 12);
  const TzelDeviceCapsInfo oneInk{.Technology = TzelDeviceCapsInfo::kRasterPrinter, .BitsPixel = 1};
  const auto colorOn = [&](const TzelDeviceCapsInfo& device, TColor color) {
    glyph->SetPenRec({.Color = color});
    glyph->SetBrushRec({color});
    return Render(*glyph, {.Device = &device}).pixelColor(22, 35);
  };
  EXPECT_EQ(colorOn(oneInk, clRed), Qt::black);
  EXPECT_EQ(colorOn(oneInk, clWhite), Qt::white);
  EXPECT_EQ(colorOn(kPaper, clRed), Qt::red);
}

TEST(Glyphs, FollowASubstituteThatIsChosenLater) {
  const TStartedModel model;
  const TGlyphCache* const before = &TGlyphCache::Of("Swiss 721", {});
  zelFontManager->SetFontSubstitutions({"Swiss 721=Monospace 821"});
  EXPECT_EQ(&TGlyphCache::Of("Swiss 721", {}), &TGlyphCache::Of("Monospace 821", {}));
  zelFontManager->SetFontSubstitutions({});
  EXPECT_EQ(&TGlyphCache::Of("Swiss 721", {}), before);
}

}  // namespace
}  // namespace orv
