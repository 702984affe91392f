#include "drawing/testing/compare_geometry.h"
#include "model/base/errors.h"
#include "model/testing/document_fixture.h"
#include "model/testing/sample_objects.h"

namespace orv::testing {
namespace {

using ObjectTest = DocumentTest;
using enum TAlignment;

TEST_F(ObjectTest, ARefusedNameChangesNothingButARefusedExportNameLeavesTheNewName) {
  auto& first = Add<TSampleObject>();
  auto& second = Add<TSampleText>();
  first.SetName("Price");
  second.SetName("Weight");
  EXPECT_EQ(second.GetQuillanName(), "Weight");

  EXPECT_THROW(second.SetName("Price"), EzelUniqueName);
  EXPECT_THROW(second.SetName("a b"), EzelUniqueName);
  EXPECT_EQ(second.Name(), "Weight");
  EXPECT_THROW(first.SetName("WEIGHT"), EzelUniqueName);
  EXPECT_EQ(first.Name(), "WEIGHT");
  EXPECT_EQ(first.GetQuillanName(), "Price");

  EXPECT_THROW(second.SetQuillanName("price"), EzelUniqueName);
  second.QuillanNameNotUnique = true;
  second.SetQuillanName("price");
}

TEST_F(ObjectTest, TheExportNameIsStoredOnlyWhenItDiffers) {
  const auto object = MakeShape<TSampleObject>();
  object->LoadFromXML(TParsed("<o><Name>Box</Name></o>"), false);
  EXPECT_EQ(object->GetQuillanName(), "Box");
  EXPECT_FALSE(XmlOf(*object).contains("Quillanname"));
  object->LoadFromXML(TParsed("<o><Name>Box</Name><Quillanname>B</Quillanname></o>"), false);
  EXPECT_TRUE(XmlOf(*object).contains("<Invisible>0</Invisible><Quillanname>B</Quillanname>"));
}

TEST_F(ObjectTest, WhatIsNotPrintedIsGreyedOut) {
  EXPECT_TRUE(Add<TSampleWidget>().GetInvisible());
  auto& object = Add<TSampleObject>();
  object.Brush().SetColor(clRed);
  EXPECT_EQ(object.GetBrushColor(), clRed);
  object.SetInvisible(true);
  EXPECT_EQ(object.GetBrushColor(), clSilver);
  EXPECT_EQ(object.GetPenColor(), clSilver);
  object.Brush().SetColor(clNone);
  EXPECT_EQ(object.GetBrushColor(), clNone);

  object.SetInvisible(false);
  object.GetLayer()->SetPrintingAllowed(false);
  EXPECT_EQ(object.GetBrushColor(), clSilver);
  EXPECT_EQ(object.GetPenColor(), clSilver);
}

TEST_F(ObjectTest, SizesAreMillimetres) {
  auto& object = Add<TSampleObject>();
  object.SetHeight(30);
  ExpectNear(object.GetMMBounds(), {10, 5, 50, 35});
  object.SetMMBounds({60, 40, 20, 30});
  ExpectNear(object.GetMMBounds(), {20, 30, 60, 40});
  object.SetRotation(90);
  ExpectNear(object.GetRotatedMMBounds(), {35, 15, 45, 55});
}

TEST_F(ObjectTest, HintsShowTheDocumentsTextsAsPlainText) {
  auto& object = Add<TSampleText>();
  object.SetSummary("<img src=x>");
  TzelHintInfo hint;
  object.GetZelOfficeHint({}, hint);
  EXPECT_EQ(hint.Notes.last(), "Summary: <B>&lt;img src=x&gt;</B><BR>");
}

TEST_F(ObjectTest, APackageStaysInPlaceWhenItIsTurnedOrAligned) {
  auto& text = Add<TSampleText>();
  text.SetRotation(90);
  ExpectNear(text.GetRotatedMMBounds(), {20, -5, 40, 35});
  EXPECT_TRUE(text.PointOnShape(text.GetRotatedBounds().TopLeft() + TPointF(1, 1), 0, false));
  EXPECT_FALSE(text.PointOnShape(text.GetRotatedBounds().TopLeft() - TPointF(1, 1), 0, false));

  text.SetAlignment(taRightJustify);
  ExpectNear(text.GetRotatedMMBounds(), {20, -5, 40, 35});
  ExpectNear(text.RefPoint(), text.GetBounds().BottomRight());
}

TEST_F(ObjectTest, APackageGrowsAwayFromItsAnchor) {
  auto& text = Add<TSampleText>();
  text.SetAlignment(taCenter);
  text.SetWidth(20);
  text.SetPositionAgainstRefPoint();
  ExpectNear(text.GetMMBounds(), {20, 5, 40, 25});
}

TEST_F(ObjectTest, TheLabelLimitsTheMaximumWidth) {
  // A box of 20 by 10 mm with its centre at (40, 20), on a label of 100 by 50 mm.
  const float root = std::sqrt(2.0f);
  const struct {
    TAlignment Alignment;
    float Rotation;
    float Width;
  } cases[] = {{taLeftJustify, 0, 500},
               {taCenter, 0, 80},
               {taCenter, 90, 40},
               {taRightJustify, 0, 50},
               {taRightJustify, 90, 40},
               {taRightJustify, 180, 70},
               {taRightJustify, 270, 30},
               {taRightJustify, 45, 30 * root + 5},
               {taRightJustify, 135, 30 * root + 5},
               {taRightJustify, 225, 20 * root + 5},
               {taRightJustify, 315, 20 * root + 5}};
  for (const auto& [alignment, rotation, width] : cases) {
    auto& text = Add<TSampleText>();
    text.SetMMBounds(30, 15, 20, 10);
    text.UpdateRefPoint();
    text.SetAlignment(alignment);
    text.SetRotation(rotation);
    text.SetMaxWidth(500);
    EXPECT_NEAR(text.MaxWidth(), width, 0.01) << rotation;
  }
}

}  // namespace
}  // namespace orv::testing
