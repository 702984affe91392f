// Tests the mouse gestures at three zoom levels, with a scrolled page.
#include <QTest>

#include "drawing/editor/tests/editor_fixture.h"

namespace orv {
namespace {

using enum TZWDeHitType;

class MouseTest : public EditorFixture, public ::testing::WithParamInterface<int> {
 protected:
  MouseTest() {
    Editor.resize(900, 800);
    Editor.Layer().SetBounds(2000, 2000);
    Editor.SetZoom(GetParam());
    Editor.SetLayerOffset(-30, -24);
  }
  TPointF OnScreen(int x, int y) const { return Editor.ClientToPage({x, y}); }
  void SnapToFiveMillimetres() {
    Switch(zwdoSnapToGrid, true);
    Editor.Grid().SetX(5);
    Editor.Grid().SetY(5);
  }

  TEditableBox& A = Place({40, 40, 80, 60}, "a");
  TEditableBox& B = Place({100, 40, 140, 80}, "b");
};

TEST_P(MouseTest, ClicksSelect) {
  User.Click({60, 50});
  EXPECT_EQ(Selected(), "a");
  User.Click({120, 60}, Qt::ControlModifier);
  EXPECT_EQ(Selected(), "ab");
  User.Click({60, 50}, Qt::ControlModifier);
  EXPECT_EQ(Selected(), "b");
  User.Click({60, 50}, {}, Qt::RightButton);
  EXPECT_EQ(Selected(), "a");
  User.Click({60, 150});
  EXPECT_EQ(Selected(), "");
  User.Drag({70, 100}, {110, 50});
  EXPECT_EQ(Selected(), "ab");
  User.Type(Qt::Key_Escape);
  EXPECT_EQ(Selected(), "");
  EXPECT_FALSE(Editor.CanUndo());
}

TEST_P(MouseTest, TheFrontShapeOfTheBackLayerIsHit) {
  const TEditableBox& over = Place({50, 44, 70, 56});
  Put<TEditableBox>(AddLayer(), TRectF(40, 40, 80, 60));
  const TPointF world = Editor.ScreenToWorld(Editor.PageToClient({60, 50}));
  EXPECT_EQ(Editor.HitCase(world, zwesNone, {}).Shape, &over);
  EXPECT_EQ(Editor.HitTest({10, 10}).HitType, zwhtOrientIcon);
  EXPECT_EQ(Editor.HitTest({25, 10}).HitType, zwhtRulerHorz);
  EXPECT_EQ(Editor.HitTest({10, 26}).HitType, zwhtRulerVert);
}

TEST_P(MouseTest, ADragMovesTheSelectionInStepsOrOntoTheGrid) {
  Editor.SelectAll();
  User.Drag({60, 50}, {70, 56});
  ExpectNear(B.GetBounds(), {110, 46, 150, 86});
  Editor.SetMouseSense(4);
  User.Drag({70, 56}, {60, 66});
  ExpectNear(A.GetBounds().TopLeft(), {42, 54});
  Editor.SetMouseSense(1);
  SnapToFiveMillimetres();
  User.Drag({60, 64}, {72, 80});
  ExpectNear(A.GetBounds().TopLeft(), {57, 76});
  EXPECT_EQ(UndoSteps(), 3);
}

TEST_P(MouseTest, AGestureEndsWithoutAChangeWhenItIsInterrupted) {
  const std::function<void()> interruptions[] = {[&] { User.Type(Qt::Key_Escape); },
                                                 [&] {
                                                   QEvent dialogOpens(QEvent::WindowBlocked);
                                                   QCoreApplication::sendEvent(&Editor,
                                                                               &dialogOpens);
                                                 },
                                                 [&] { B.Destroy(); }};
  for (const auto& interrupt : interruptions) {
    Editor.SelectAll();
    User.Press({60, 50});
    User.MoveTo({70, 56});
    ASSERT_EQ(Editor.EditState(), zwesMoving);
    interrupt();
    User.Release({90, 90});
    ExpectNear(A.GetBounds().TopLeft(), {40, 40});
  }
}

TEST_P(MouseTest, AHandleSizesAndEndsOnTheGridWhereverItIsGripped) {
  Editor.Selection().SetPointSize(24);
  Editor.Select(&A);
  User.Drag({82, 62}, {92, 82});
  ExpectNear(A.GetBounds(), {40, 40, 90, 80});
  SnapToFiveMillimetres();
  User.Drag({92, 82}, {110, 100});
  ExpectNear(A.GetBounds(), {40, 40, 113, 94});
}

TEST_P(MouseTest, AShapeKeepsItsProportionsWithoutAnyPaintUnlessCtrlIsHeld) {
  auto& shape = Place<testing::TProportionalBox>({40, 100, 80, 120});
  Editor.Select(&shape);
  User.Drag({80, 100}, {84, 90});
  ExpectNear(shape.GetBounds(), {40, 90, 100, 120});
  User.Press({100, 120});
  User.Release({110, 120}, Qt::ControlModifier);
  ExpectNear(shape.GetBounds(), {40, 90, 110, 120});
}

TEST_P(MouseTest, AGroupIsSizedByItsCorners) {
  Editor.SelectAll();
  Editor.GroupSelection();
  User.Drag({140, 80}, {90, 120});
  ExpectNear(B.GetBounds(), {70, 40, 90, 120});
}

TEST_P(MouseTest, PointsAreDraggedBentAddedAndRemoved) {
  const TPointF points[] = {{40, 100}, {80, 120}, {140, 120}};
  auto& curve = Place<TEditableCurve>(std::span(points));
  Editor.Select(&curve);
  User.Drag({80, 120}, {84, 160});
  ExpectNear(curve.GetPointValue(1), {40, 160});
  User.Drag({40, 160}, {80, 120}, Qt::ControlModifier);
  EXPECT_EQ(UndoSteps(), 1) << "Ctrl at the press takes the point out of the selection";
  Editor.Undo();

  User.Drag({80, 120}, {100, 140}, Qt::AltModifier);
  ExpectNear(curve.GetPoint(1)->Control_2()->GetValue(), {20, 20});
  User.Drag({100, 140}, {80, 120});
  EXPECT_FALSE(curve.GetPoint(1)->Control_2());
  User.Press({80, 120});
  User.MoveTo({90, 90}, Qt::AltModifier);
  User.Type(Qt::Key_Escape);
  User.Release({90, 90});
  EXPECT_FALSE(curve.GetPoint(1)->Control_2());

  Editor.BeginPointAdd();
  User.Click({110, 120});
  ExpectNear(curve.GetPointValue(2), {110, 120});
  Editor.BeginPointRemove();
  while (Layer.ItemCount() == 3) User.Click(curve.GetPointValue(0));
  EXPECT_EQ(Editor.EditState(), zwesNone);
}

TEST_P(MouseTest, AFreeHandleIsDragged) {
  const TPointF points[] = {{40, 100}, {140, 100}};
  auto& curve = Place<TEditableCurve>(std::span(points));
  curve.InsertControl(std::make_unique<TZWDeControl>(TPointF(80, 140)));
  Editor.Select(&curve);
  User.Drag({80, 140}, {90, 160});
  ExpectNear(curve.GetControl(0)->GetValue(), {90, 160});
}

TEST_P(MouseTest, GuidesArePulledFromTheRulersAndDroppedOffThePage) {
  int changes = 0;
  Editor.OnGuideChange = [&](TZWDeSurface&) { ++changes; };
  User.Drag(OnScreen(200, 10), {100, 120});
  User.Drag(OnScreen(10, 200), {160, 100});
  ASSERT_EQ(Editor.Guides().Count(), 2);
  EXPECT_EQ(Editor.Guides().Items(0)->Position(), 120);
  User.MoveTo({160, 150});
  EXPECT_EQ(Editor.cursor().shape(), Qt::SplitHCursor);
  User.Drag({160, 150}, {170, OnScreen(0, 10).y});
  ASSERT_EQ(Editor.Guides().Count(), 2) << "only its own ruler takes a guide back";
  EXPECT_EQ(Editor.Guides().Items(1)->Position(), 170);
  User.Drag({100, 120}, OnScreen(200, 24));
  ASSERT_EQ(Editor.Guides().Count(), 1);
  EXPECT_TRUE(Editor.Guides().Items(0)->IsVertical());
  Editor.SetLayerOffset(-100, 0);
  User.Drag({170, 100}, OnScreen(-10, 200));
  EXPECT_EQ(Editor.Guides().Count(), 0) << "dropped beyond the window, where the page goes on";
  EXPECT_EQ(changes, 5);
}

TEST_P(MouseTest, NewShapesLieWhereTheyAreDrawn) {
  Editor.SetNewShapeClass(&TEditableBox::kClass);
  User.Click({100, 100});
  User.Click({60, 140});
  ExpectNear(Layer.Items().back()->GetBounds(), {60, 100, 100, 140});
  SnapToFiveMillimetres();
  Editor.SetNewShapeClass(&TEditableCurve::kClass);
  User.Click({60, 150});
  User.Click({110, 154}, {}, Qt::RightButton);
  EXPECT_EQ(Layer.Items().back()->GetPointArray(), (TDPointArray{{57, 151}, {113, 151}}));
}

TEST_P(MouseTest, HoveringMarksTheShapeAndTellsThePosition) {
  TPointF position;
  Editor.OnCursorMove = [&](TZWDeSurface&, TPointF p, double) { position = p; };
  Editor.setCursor(Qt::PointingHandCursor);
  User.MoveTo({60, 50});
  EXPECT_EQ(Editor.HotShape(), &A);
  EXPECT_EQ(Editor.cursor().shape(), Qt::SizeAllCursor);
  ExpectNear(position, {60, 50});
  TzelHintInfo hint;
  Editor.GetZelOfficeHint(Editor.PageToClient({60, 50}).ToQt().toPoint(), hint);
  EXPECT_EQ(hint.Title, "a");
  A.Destroy();
  EXPECT_FALSE(Editor.HotShape());
  EXPECT_EQ(Editor.cursor().shape(), Qt::PointingHandCursor);
  Editor.Rulers().SetRulersOrigin(TZWDeRulersOrigin::zwrulOrigCenter);
  Editor.Select(&B);
  User.MoveTo({120, 60});
  EXPECT_FALSE(Editor.HotShape());
  ExpectNear(position, {-880, -940});
}

TEST_P(MouseTest, AZoomRectangleFillsTheViewBesideTheRulers) {
  Editor.SetPanView();
  User.Drag({100, 100}, {200, 200});
  EXPECT_GT(Editor.Zoom(), 800);
  EXPECT_NEAR(Editor.GetViewRect().Left, 100, 0.2);
  EXPECT_NEAR(Editor.GetViewRect().Top, 100, 0.2);
}

TEST_P(MouseTest, TheCornerFlipsTheOrientation) {
  int clicks = 0;
  Editor.OnOrientIconClick = [&](TZWDeSurface&) { ++clicks; };
  User.Click(OnScreen(10, 10));
  EXPECT_EQ(Editor.EditorOrientation(), TZWDeEditorOrient::zwedtDesOrientLandscape);
  EXPECT_EQ(clicks, 1);
}

TEST_P(MouseTest, ArrowsMoveSizeAndWalkFromGridLineToGridLine) {
  const float mm = CoordsPixelsPerMMConvertValue;
  Editor.Select(&A);
  Editor.SetKeyMoveSizeStep(0.5);
  QTest::keyClick(&Editor, Qt::Key_Right);
  QTest::keyClick(&Editor, Qt::Key_Down, Qt::ShiftModifier);
  ExpectNear(A.GetBounds(), {40 + mm / 2, 40, 80 + mm / 2, 60 + mm / 2});
  SnapToFiveMillimetres();
  for (int line = 3; line < 60; ++line) {
    User.Type(Qt::Key_Right, Qt::ControlModifier);
    ASSERT_NEAR(A.GetLeft(), line * 5, 1e-3);
  }
  for (int line = 58; line > -5; --line) {
    User.Type(Qt::Key_Left, Qt::ControlModifier);
    ASSERT_NEAR(A.GetLeft(), line * 5, 1e-3);
  }
  Switch(zwdoKeyActions, false);
  User.Type(Qt::Key_Up);
  EXPECT_EQ(A.GetBounds().Top, 40);
}

INSTANTIATE_TEST_SUITE_P(Zooms, MouseTest, ::testing::Values(50, 100, 400));

}  // namespace
}  // namespace orv
