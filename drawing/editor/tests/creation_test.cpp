#include "drawing/editor/tests/editor_fixture.h"

namespace orv {
namespace {

class CreationTest : public EditorFixture {
 protected:
  TZWDeShapeBase& Newest() const { return *Layer.Items().back(); }
  void DrawBox() {
    Editor.SetNewShapeClass(&TEditableBox::kClass);
    User.Click({100, 100});
    User.Click({40, 200});
  }
};

TEST_F(CreationTest, ABoxTakesTwoClicksAndTheDefaults) {
  Layer.ObjectsDefaultProperties().UseDefaultPen = false;
  Editor.DefaultPen().SetColor(clRed);
  DrawBox();
  ExpectNear(Newest().GetBounds(), {40, 100, 100, 200});
  EXPECT_EQ(Newest().Pen().Color(), clRed);
  EXPECT_TRUE(Editor.IsSelected(&Newest()));

  User.Click({100, 100});
  User.Click({40, 200}, Qt::AltModifier);
  ExpectNear(Newest().GetBounds(), {40, 0, 160, 200});
  User.DoubleClick({300, 300});
  EXPECT_EQ(Layer.ItemCount(), 2);
  EXPECT_EQ(UndoSteps(), 2);
  EXPECT_EQ(Editor.ConsecutiveShapeCount(), 3);
}

TEST_F(CreationTest, ALineTurnsAtEachClickUntilADoubleClickOrTheRightButton) {
  Editor.SetNewShapeClass(&TEditableCurve::kClass);
  User.Click({10, 10});
  User.Click({200, 14});
  User.DoubleClick({204, 50});
  EXPECT_EQ(Newest().GetPointArray(), (TDPointArray{{10, 10}, {200, 10}, {200, 50}}));
  User.Click({10, 100});
  User.Click({50, 130}, Qt::ControlModifier, Qt::RightButton);
  EXPECT_EQ(Newest().GetPointArray(), (TDPointArray{{10, 100}, {50, 130}}));
}

TEST_F(CreationTest, DraggingBendsACurveAndDrawsAFreeHandLine) {
  Editor.SetNewShapeClass(&TEditableCurve::kClass);
  User.Click({10, 10});
  User.Drag({100, 10}, {130, 40});
  User.DoubleClick({100, 90});
  ASSERT_EQ(Newest().GetPointCount(), 3);
  ExpectNear(Newest().GetPoint(1)->Control_1()->GetValue(), {-30, -30});

  Editor.SetNewShapeClass(&testing::TFreeHandLine::kClass);
  User.Press({10, 200});
  User.MoveTo({20, 210});
  User.Release({35, 205});
  EXPECT_EQ(Layer.ItemCount(), 2);
  ExpectNear(Newest().GetPointArray().back(), {35, 205});
}

TEST_F(CreationTest, ASingleClickPlacesAShapeOnTheGridOfANewLayer) {
  Editor.Clear();
  Switch(zwdoSnapToGrid, true);
  Editor.SetNewShapeClass(&testing::TProportionalBox::kClass);
  User.Click({30, 70});
  ExpectNear(Editor.GetLayer(0)->GetItem(0)->GetBounds(), {38, 76, 78, 96});
}

TEST_F(CreationTest, EscapeDiscardsTheShapeButKeepsTheClass) {
  Editor.SetNewShapeClass(&TEditableCurve::kClass);
  User.Click({10, 10});
  User.Type(Qt::Key_Escape);
  EXPECT_FALSE(Editor.NewShape());
  EXPECT_EQ(Editor.EditState(), zwesCreateNew);
  User.Click({10, 10});
  Editor.BeginPointAdd();
  EXPECT_FALSE(Editor.NewShape() || Editor.NewShapeClass() || Editor.CanUndo());
  EXPECT_EQ(Editor.EditState(), zwesAddPoint);
}

TEST_F(CreationTest, AHandlerMayDestroyReplaceOrKeepTheShapeAndLeaveTheState) {
  const std::pair<std::function<void(TZWDeShapeBase*&)>, std::string> cases[] = {
      {[](TZWDeShapeBase*& shape) { shape->Destroy(); }, ""},
      {[](TZWDeShapeBase*& shape) { shape = nullptr; }, ""},
      {[](TZWDeShapeBase*& shape) { shape->SetName("kept"); }, "kept"},
      {[&](TZWDeShapeBase*& shape) {
         auto other = MakeShape<TEditableBox>();
         other->SetName("other");
         shape = other.get();
         Editor.RedefineNewShape(std::move(other));
       },
       "other"}};
  for (const auto& [handler, name] : cases) {
    Editor.OnEndNewShape = [&, handler = handler](TZWDeSurface&, TZWDeShapeBase*& shape) {
      EXPECT_FALSE(Editor.InUpdate()) << "a dialog would stand before a frozen page";
      handler(shape);
      Editor.SetSelecting();
    };
    DrawBox();
    EXPECT_EQ(NamesOf(Layer.Items()), name);
    EXPECT_EQ(Selected(), name);
    Editor.Undo();
    EXPECT_EQ(Layer.ItemCount() + UndoSteps(), 0);
  }
}

TEST_F(CreationTest, AToolLastsUntilItEndsOrTheStateDoes) {
  {
    TZWDeKnifeTool knife(&Editor);
    for (const float x : {1.0f, 2.0f, 3.0f}) knife.Add({x, 0});
    EXPECT_EQ(knife.Points(), (TDPointArray{{1, 0}, {3, 0}}));
    User.Click({50, 50});
    EXPECT_EQ(Editor.EditState(), zwesToolEdit);
    User.Type(Qt::Key_Escape);
    EXPECT_FALSE(knife.Owner());
    Editor.SetCurrentTool(&knife);
    EXPECT_EQ(knife.Count(), 0);
  }
  EXPECT_FALSE(Editor.CurrentTool());
  EXPECT_EQ(Editor.EditState(), zwesNone);
}

}  // namespace
}  // namespace orv
