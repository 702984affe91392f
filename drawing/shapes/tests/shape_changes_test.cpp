// Tests how a shape reports its changes and actions to its owners.
#include <gtest/gtest.h>

#include "drawing/shapes/shape_guards.h"
#include "drawing/testing/recording_surface.h"
#include "drawing/testing/sample_shapes.h"
#include "drawing/xml/xml_values.h"

namespace orv {
namespace {

using testing::Put;
using testing::TSampleBox;

class ShapeChanges : public ::testing::Test {
 protected:
  ShapeChanges() {
    Box.SetName("box");
    Surface.Taken();
    Surface.Areas.clear();
  }

  testing::TRecordingSurface Surface;
  TSampleBox& Box = Put<TSampleBox>(Surface.Layer(), TRectF(10, 10, 50, 30));
};

TEST_F(ShapeChanges, ReachTheSurfaceOnceForABatch) {
  int notified = 0;
  TZWDeShapeNotifier notifier;
  notifier.OnChange = [&](auto&, auto&) { ++notified; };
  notifier.RegisterShape(Box);
  {
    const TNotifyLock lock(Box);
    const TShapeUpdate update(Box);
    Box.SetName("a");
    Box.SetLocked(true);
    Box.SetRotation(10);
    EXPECT_EQ(Surface.Taken(), "refine");
    EXPECT_EQ(notified, 3);
  }
  EXPECT_EQ(Surface.Taken(), "layer changed:a");
  EXPECT_EQ(notified, 4);
  // The list of the batch's actions stays available after its end, because the label model reads
  // it.
  EXPECT_TRUE(Box.ActionList().HavePropName("Rotation"));
  EXPECT_FALSE(Box.ActionList().HavePropName("rotation"));
  Box.BeginUpdate();
  EXPECT_FALSE(Box.ActionList().HaveAction(TZWDeAction::zwacChanging));
  Box.EndUpdate();
  Box.EndUpdate();
  EXPECT_EQ(Box.UpdateCount(), 0);
}

TEST_F(ShapeChanges, SettersRecordTheirUndoBeforeTheChange) {
  const QString change = " undo:box/0/%1 layer changed:box end:box/0/%1";
  const QString silent = " undo:box/0/%1 end:box/0/%1";
  const struct {
    const char* Name;
    std::function<void()> Set;
    QString Expected;
  } cases[] = {
      {"Text", [&] { Box.SetText("x"); }, silent},
      {"UserData1", [&] { Box.SetUserData1("x"); }, silent},
      {"Locked", [&] { Box.SetLocked(true); }, change + " refine"},
      {"Visible", [&] { Box.SetVisible(false); },
       " undo:box/0/%1 layer changed:box refine end:box/0/%1"},
      {"Visible", [&] { Box.SetVisible(true); },
       " undo:box/0/%1 layer changed:box refine end:box/0/%1"},
      {"Rotation", [&] { Box.SetRotation(90); }, " undo:box/0/%1 end:box/0/%1 layer changed:box"},
      {"picture_style", [&] { Box.SetPictureStyle(TZWDeShapePictureStyle::zwdspTiled); },
       " undo:box/0/%1 end:box/0/%1 layer changed:box"},
  };
  for (const auto& c : cases) {
    c.Set();
    EXPECT_EQ(Surface.Taken(), ("start:box/0/%1" + c.Expected).arg(c.Name));
    c.Set();
    EXPECT_EQ(Surface.Taken(), "") << c.Name;
  }
  Box.SetShapeStyle(Box.ShapeStyle() + TZWDeShapeStyle::zwssUsesLabel);
  Surface.Taken();
  Box.SetText("y");
  EXPECT_TRUE(Surface.Taken().contains("changed:box"));
}

// The name of an action is not always the name of a property.
TEST_F(ShapeChanges, CanBeUndoneByTheNameOfTheAction) {
  std::vector<std::pair<QString, QString>> undo;
  Surface.OnUndo = [&](TZWDeShapeBase& shape, TZWDeAction, const QString& name) {
    const TPublishedProperty* const property = shape.FindUndoProperty(name);
    ASSERT_TRUE(property) << name.toStdString();
    undo.emplace_back(name, property->Text(shape));
  };
  const auto state = [&] {
    pugi::xml_document document;
    Box.SaveToXML(document);
    Box.SaveBoundsToXML(document);
    return xml::ToText(document);
  };
  const QByteArray before = state();
  Box.SetName("other");
  Box.SetText("text");
  Box.SetVisible(false);
  Box.SetLocked(true);
  Box.SetRotationCenter(TZWDeRotationCenter::zwdroPtBottomLeft);
  Box.SetRotation(33.3f);
  Box.SetPictureStyle(TZWDeShapePictureStyle::zwdspCenter);
  Box.SetRight(50);
  ASSERT_EQ(undo.size(), 8u);
  Surface.OnUndo = nullptr;
  EXPECT_NE(state(), before);
  for (; !undo.empty(); undo.pop_back())
    Box.FindUndoProperty(undo.back().first)->SetText(Box, undo.back().second);
  EXPECT_EQ(state(), before);
}

TEST_F(ShapeChanges, OfPensAndBrushesAreUndoneInOneStep) {
  QByteArray recorded;
  Surface.OnUndo = [&](TZWDeShapeBase& shape, TZWDeAction, const QString&) {
    pugi::xml_document document;
    shape.Brush().SaveToXML(document);
    recorded += xml::ToText(document.child("Color"));
  };
  Box.Brush().SetColor(clRed);
  EXPECT_EQ(recorded, "<Color>0</Color>");
  EXPECT_EQ(Surface.Taken(),
            "start:box/1 undo:box/1 end:box/1 start:box/1/Brush layer changed:box end:box/1/Brush");
  EXPECT_TRUE(Box.ActionList().HavePropName("Brush"));
  // A font that the shape doesn't use must not be reported as a change.
  Box.Font().SetName("x");
  EXPECT_EQ(Surface.Taken(), "start:box/3 undo:box/3 end:box/3");
}

TEST_F(ShapeChanges, ToldWhileHiddenInABatchAreDrawn) {
  {
    const TShapeUpdate update(Box);
    Box.SetVisible(false);
  }
  EXPECT_TRUE(Surface.Taken().contains("layer changed:box"));
  ASSERT_EQ(Surface.Areas.size(), 1u);
  EXPECT_TRUE(Surface.Areas[0].Contains({10, 10}) && Surface.Areas[0].Contains({50, 30}));
  Box.Brush().SetColor(clRed);
  EXPECT_FALSE(Surface.Taken().contains("changed"));
}

// The reaction to a change can throw, for example when it evaluates a text from a database.
TEST_F(ShapeChanges, MayFailForWhoeverReactsToThem) {
  struct Failing : TSampleBox {
    using TSampleBox::TSampleBox;
    void DoChanged(bool) override { throw std::runtime_error("no data"); }
  };
  ShapePtr box = MakeShape<Failing>();
  EXPECT_THROW(box->SetName("x"), std::runtime_error);
  box->BeginUpdate();
  box->Add(0, 0);
  EXPECT_THROW(box->EndUpdate(), std::runtime_error);
  EXPECT_THROW(box->MoveBy(1, 1), std::runtime_error);
  EXPECT_EQ(box->GetPointValue(0), TPointF(1, 1));
  EXPECT_TRUE(!box->InUpdate() && !box->InPointUpdate() && !box->GetNotifyLocked());
}

TEST_F(ShapeChanges, NameOnlyThePartsOfThePageThatLookDifferent) {
  Put<TSampleBox>(Surface.Layer(), TRectF(300, 300, 350, 350));
  Surface.Areas.clear();
  Box.MoveBy(100, 0);
  ASSERT_EQ(Surface.Areas.size(), 2u);
  EXPECT_TRUE(Surface.Areas[0].Contains({10, 10}) && Surface.Areas[1].Contains({149, 29}));
  for (const TRectF& area : Surface.Areas) EXPECT_LT(area.Width() * area.Height(), 50 * 30);
  Surface.Areas.clear();
  Box.Destroy();
  ASSERT_EQ(Surface.Areas.size(), 1u);
  EXPECT_TRUE(Surface.Areas[0].Contains({149, 29}));
}

TEST_F(ShapeChanges, DestroyLeavesTheOwnerWhileTheShapeIsWhole) {
  TZWDeShapeNotifier notifier;
  QString destroyed;
  notifier.OnDestroy = [&](auto&, TZWDeShapeBase& shape) { destroyed = shape.Name(); };
  notifier.RegisterShape(Box);
  Box.Destroy();
  EXPECT_EQ(destroyed, "box");
  EXPECT_EQ(Surface.Taken(),
            "start:/10 undo:/10 undo:box/11 end:/10 start:box/11 removed:box layer end:box/11");
  EXPECT_EQ(Surface.Layer().ItemCount(), 0);
  Surface.Layer().Destroy();
  EXPECT_TRUE(Surface.Layers.empty());
}

}  // namespace
}  // namespace orv
