// Tests how shapes are saved to XML and loaded from it.
#include <gtest/gtest.h>

#include "common/font_manager.h"
#include "drawing/testing/sample_shapes.h"
#include "drawing/xml/xml_values.h"

namespace orv {
namespace {

using testing::TSampleBox;
using testing::TSampleLine;

QString Saved(const TZWDeShapeBase& shape) {
  pugi::xml_document document;
  pugi::xml_node node = document.append_child("o");
  shape.SaveToXML(node);
  return xml::ToText(node);
}

void Load(TZWDeShapeBase& shape, const QString& text, bool keepID = false) {
  pugi::xml_document document;
  ASSERT_TRUE(xml::Parse(document, text.toUtf8()));
  shape.LoadFromXML(document.child("o"), keepID);
}

TEST(ShapeXml, ComesBackAsItWas) {
  const auto box = MakeShape<TSampleBox>(TRectF(0.1, 1e-3, 101.7, 33.333));
  box->SetShapeStyle(box->ShapeStyle() + TZWDeShapeStyles{TZWDeShapeStyle::zwssUsesGradient,
                                                          TZWDeShapeStyle::zwssUsesFont,
                                                          TZWDeShapeStyle::zwssUsesControls});
  box->Font().SetName(zelFontManager->CheckForFont("Arial"));
  box->SetName("<Größe & \"x\">");
  box->SetText("a\r\nb");
  box->SetRotation(12.34f);
  box->SetRotationCenter(TZWDeRotationCenter::zwdroPtBottomRight);
  box->SetUserData2("2");
  box->SetPenRec({clRed, TPenMode::pmNotXor, TPenStyle::psDashDot, 0.7f});
  box->SetBrushRec({clBlue, TBrushStyle::bsCross});
  box->Gradient()->SetStyle(TZWDeShapeGradientStyle::zwdgsLinearH);
  box->SetPictureStyle(TZWDeShapePictureStyle::zwdspTiled);
  box->InsertControl(std::make_unique<TZWDeControl>(TPointF(3.3, 4.4)));
  const QString text = Saved(*box);
  EXPECT_TRUE(text.contains("<Name>&lt;Größe &amp; \"x\"&gt;</Name>")) << text.toStdString();
  EXPECT_FALSE(text.contains("UserData1"));

  const auto loaded = MakeShape<TSampleBox>();
  loaded->SetShapeStyle(box->ShapeStyle());
  Load(*loaded, text);
  EXPECT_EQ(Saved(*loaded), text);
  EXPECT_EQ(loaded->GetPointArray(), box->GetPointArray());
  EXPECT_EQ(loaded->ID(), box->ID());
  // A pasted shape keeps its own ID.
  const auto pasted = MakeShape<TSampleBox>();
  const uint32_t id = pasted->ID();
  Load(*pasted, text, true);
  EXPECT_EQ(pasted->ID(), id);
  EXPECT_EQ(pasted->Name(), box->Name());
}

TEST(ShapeXml, KeepsHandlesThatBendTheLine) {
  const TPointF kPoints[] = {{0, 0}, {40 * CoordsPixelsPerMMConvertValue, 0}};
  const auto line = MakeShape<TSampleLine>(kPoints);
  line->GetPoint(0)->SetControl_1(std::make_unique<TZWDePointControl>());
  line->GetPoint(1)->SetControl_2(
      std::make_unique<TZWDePointControl>(TPointF(0, 2 * CoordsPixelsPerMMConvertValue)));
  const QString text = Saved(*line);
  EXPECT_TRUE(text.contains("<Point><x>40</x><y>0</y><Control2><x>0</x><y>2</y></Control2>"))
      << text.toStdString();
  const auto loaded = MakeShape<TSampleLine>();
  Load(*loaded, text);
  EXPECT_FALSE(loaded->GetPoint(0)->Control_1());
  EXPECT_EQ(loaded->GetPoint(1)->Control_2()->GetValue(),
            TPointF(0, 2 * CoordsPixelsPerMMConvertValue));
}

TEST(ShapeXml, SurvivesWrongValues) {
  const auto box = MakeShape<TSampleBox>(TRectF(0, 0, 10, 10));
  const uint32_t id = box->ID();
  Load(*box,
       "<o ID='x'><Visible>maybe</Visible><Rotation>1e99</Rotation><RotationPoint>7</RotationPoint>"
       "<PictureStyle>-1</PictureStyle><Pen><Mode>16</Mode><Style>99999999999</Style>"
       "<Width>-3</Width></Pen><Brush><Color>nan</Color><Style>8</Style></Brush>"
       "<Points><Point/><Point><x>1e300</x><y>inf</y></Point><Dot/></Points></o>");
  EXPECT_EQ(box->ID(), id);
  EXPECT_TRUE(box->Visible());
  EXPECT_EQ(box->Rotation(), 0);
  EXPECT_EQ(box->RotationCenter(), TZWDeRotationCenter::zwdroPtGravity);
  EXPECT_EQ(box->PictureStyle(), TZWDeShapePictureStyle::zwdspStretch);
  EXPECT_EQ(box->Pen().Values(), (TZWDePenRec{.Width = 0.01f}));
  EXPECT_EQ(box->Brush().Values(), TZWDeBrushRec());
  EXPECT_EQ(box->GetPointArray(), (TDPointArray{{0, 0}, {0, 0}}));
}

TEST(ShapeXml, TellsOfAPictureThatIsMissing) {
  const auto box = MakeShape<TSampleBox>(TRectF(0, 0, 10, 10));
  QString message;
  box->OnLoadError = [&](TZWDeShapeBase&, const QString& text, int) { message = text; };
  Load(*box, "<o><Picture><Store>0</Store><Path>/no/such.png</Path></Picture></o>");
  EXPECT_FALSE(message.isEmpty());
  EXPECT_EQ(box->ErrText(), message);
  EXPECT_TRUE(box->HasEmptyPicture() && !box->HasPicture());
}

}  // namespace
}  // namespace orv
