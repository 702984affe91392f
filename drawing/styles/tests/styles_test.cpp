// Tests the pens, brushes and fonts of shapes.
#include <gtest/gtest.h>

#include "common/debug_messages.h"
#include "drawing/painting/extended_pen.h"
#include "drawing/styles/zel_font.h"
#include "drawing/testing/sample_shapes.h"
#include "drawing/xml/xml_values.h"

namespace orv {
namespace {

using testing::TSampleBox;

TEST(ShapePen, HasItsWidthInMillimetresAndInPixels) {
  TZWDeShapePen pen;
  pen.SetWidth(5);
  EXPECT_EQ(pen.CPenWidth(), 19);
  EXPECT_EQ(pen.ToQPen(2).width(), 38);
  pen.SetCPenWidth(96);
  EXPECT_FLOAT_EQ(pen.Width(), 25.4f);
  pen.SetWidth(-1);
  EXPECT_EQ(pen.Width(), 0.01f);
  pen.AssignRec2(TZWDePenRec{clRed, TPenMode::pmXor, TPenStyle::psDot, 7});
  EXPECT_EQ(pen.Values(), (TZWDePenRec{clRed, TPenMode::pmXor, TPenStyle::psDot, 0.01f}));
  pen.SetColor(clNone);
  EXPECT_EQ(pen.ToQPen().style(), Qt::NoPen);
}

TEST(ShapePen, HasDashesThatGrowWithTheZoom) {
  TZWDeShapePen pen;
  pen.AssignRec({clBlack, TPenMode::pmCopy, TPenStyle::psDash, 0.5f});
  const QPen dashed = CreateExtendedPen(pen, 2, TzelLineShape::zelLshArrowed);
  EXPECT_EQ(dashed.width(), 4);
  EXPECT_EQ(dashed.capStyle(), Qt::SquareCap);
  EXPECT_EQ(dashed.dashPattern(), (QList<qreal>{23 / 4.0, 23 / 4.0}));
  EXPECT_EQ(CreateExtendedPen(pen, 2, TzelLineShape::zelLshRounded).capStyle(), Qt::RoundCap);
  EXPECT_EQ(CreateExtendedPen(pen, 0.01).style(), Qt::SolidLine);
  pen.SetStyle(TPenStyle::psClear);
  EXPECT_EQ(CreateExtendedPen(pen, 2).style(), Qt::NoPen);
}

TEST(ShapeBrush, SharesItsColourWithTheGradient) {
  const auto box = MakeShape<TSampleBox>();
  box->SetShapeStyle(box->ShapeStyle() + TZWDeShapeStyle::zwssUsesGradient);
  box->Brush().SetColor(clRed);
  EXPECT_EQ(box->GetColor(), clRed);
  box->SetBrushRec({clBlue});
  pugi::xml_document document;
  box->Gradient()->SaveToXML(document);
  EXPECT_EQ(xml::ReadColor(document, "ColorBegin", clNone), clBlue);
  box->Gradient()->SetColorBegin(clNone);
  EXPECT_FALSE(box->HasBrush());
  EXPECT_EQ(box->Brush().ToQBrush().style(), Qt::NoBrush);
}

TEST(ShapeFont, TellsWhichFontStandsIn) {
  QString message;
  zelDebugMsgCollector->SetOnDebugMsgCollector(
      [&](const void*, const QString& text, int32_t) { message = text; });
  pugi::xml_document document;
  ASSERT_TRUE(xml::Parse(document, "<Name>No such font</Name><Size>9</Size>"));
  TZWDeShapeFont font;
  font.LoadFromXML(document);
  zelDebugMsgCollector->SetOnDebugMsgCollector({});
  EXPECT_EQ(font.Substituted(), "No such font");
  EXPECT_NE(font.Name(), "No such font");
  EXPECT_EQ(message, "Font \"No such font\" was substituted with font \"" + font.Name() + '"');

  pugi::xml_document saved;
  font.SaveToXML(saved);
  EXPECT_EQ(xml::ReadText(saved, "Subst"), "No such font");
  EXPECT_EQ(xml::ReadInteger(saved, "Size", 0), 9);
}

TEST(ShapeFont, ComesBackWhereItIsInstalledUnlessAnotherWasChosen) {
  const struct {
    const char* Stored;
    const char* Name;
    const char* Substituted;
  } cases[] = {
      {"<Name>Arial</Name><Subst>DejaVu Serif</Subst>", "DejaVu Serif", ""},
      {"<Name>Arial</Name><Subst>No such font</Subst>", "Arial", "No such font"},
      {"<Name>Arial</Name>", "Arial", ""},
      {"<Name>DejaVu Sans</Name><Subst>DejaVu Serif</Subst>", "DejaVu Sans", ""},
      {"<Name>DejaVu Sans</Name><Subst>No such font</Subst>", "DejaVu Sans", ""},
  };
  TZWDeShapeFont font;
  for (const auto& [stored, name, substituted] : cases) {
    pugi::xml_document document;
    ASSERT_TRUE(xml::Parse(document, stored));
    font.LoadFromXML(document);
    EXPECT_EQ(font.Name(), name) << stored;
    EXPECT_EQ(font.Substituted(), substituted) << stored;
  }

  pugi::xml_document document;
  ASSERT_TRUE(xml::Parse(document, "<Name>No such font</Name>"));
  font.LoadFromXML(document);
  TZWDeShapeFont copy;
  copy.Assign(font);
  EXPECT_EQ(copy.Substituted(), "No such font");
  copy.SetName("DejaVu Sans");
  EXPECT_EQ(copy.Substituted(), "");
}

TEST(ZelFont, SetsTheSizeFromItsHeight) {
  TZWDeShapeFont shapeFont;
  TzelFont font(shapeFont);
  int changes = 0;
  shapeFont.OnChange = [&] { ++changes; };
  font.SetHeight(2.54f);
  EXPECT_EQ(shapeFont.Size(), 7);
  font.SetHeight(0);
  font.SetHeight(2.54f);
  EXPECT_EQ(font.Height(), 2.54f);
  EXPECT_EQ(changes, 1);
}

}  // namespace
}  // namespace orv
