#include "drawing/testing/undo_walk.h"

#include "drawing/editor/tests/editor_fixture.h"

namespace orv {
namespace {

class UndoWalkTest : public EditorFixture, public ::testing::WithParamInterface<unsigned> {};

TEST_P(UndoWalkTest, EveryStateComesBack) {
  AddLayer().ObjectsDefaultProperties().Pen.Color = clRed;
  AddLayer().ObjectsDefaultProperties().Brush.Color = clBlue;
  testing::TUndoWalk walk(Editor, GetParam());
  walk.Classes = {&TEditableBox::kClass, &testing::TProportionalBox::kClass,
                  &TEditableCurve::kClass, &testing::TFreeHandLine::kClass};
  walk.Makers = {[&] { return MakeShape<TEditableBox>(TRectF::At(walk.Point()).Grown(15)); }};
  for (int i = 0; i < 9; ++i) Editor.GetLayer(i % 3)->Add(walk.Makers[0]());
  walk.Change("layer name", [&](TZWDeShapeBase& shape) { shape.GetLayer()->SetName(walk.Word()); });
  walk.Change("layer state", [&](TZWDeShapeBase& shape) {
    shape.GetLayer()->SetLocked(walk.Number(0, 3) == 0);
    shape.GetLayer()->SetVisible(walk.Number(0, 3) != 0);
  });
  walk.Change("all defaults", [&](TZWDeShapeBase&) { Editor.AssignDefaultPropertiesToAll(); });
  EXPECT_EQ(walk.Run(200), "");
}

// Shortcuts work while a mouse button is held, so any command can arrive in the middle of a
// gesture.
TEST_P(UndoWalkTest, CommandsInTheMiddleOfGesturesLoseNothing) {
  std::mt19937 random(GetParam());
  const auto anyOf = [&](const auto& range) { return range[random() % std::size(range)]; };
  const TPointF points[] = {{40, 200}, {120, 240}, {200, 200}};
  Place({40, 40, 120, 80});
  Place<testing::TProportionalBox>({160, 40, 240, 120});
  Place<TEditableCurve>(std::span(points));
  const QByteArray start = testing::StateOf(Editor);

  // Returns a handle of the selected shape in most cases, because random points would rarely hit
  // one.
  const auto anyPoint = [&]() -> TPointF {
    const TZWDeShapeBase* const shape = Editor.GetSelection(0);
    if (shape && random() % 3 != 0) return shape->GetPointValue(static_cast<int>(random() % 3));
    return {static_cast<int>(random() % 8) * 40, static_cast<int>(random() % 8) * 40};
  };
  const Qt::KeyboardModifiers keys[] = {
      {}, {}, Qt::AltModifier, Qt::AltModifier, Qt::ControlModifier, Qt::ShiftModifier};
  const TZWDeShapeClass* const classes[] = {&TEditableBox::kClass, &TEditableCurve::kClass,
                                            &testing::TFreeHandLine::kClass};
  const std::function<void()> commands[] = {
      [&] { Editor.Undo(); },
      [&] { Editor.Redo(); },
      [&] { Editor.CutToClipboard(), Editor.PasteFromClipboard(); },
      [&] { Editor.GroupSelection(); },
      [&] { Editor.UngroupSelection(); },
      [&] { Editor.SendToBack(); },
      [&] { Editor.Select(Layer.GetItem(static_cast<int>(random() % 3))); },
      [&] { Editor.SetNewShapeClass(anyOf(classes)); },
      [&] { Editor.BeginPointAdd(); },
      [&] { Editor.BeginPointRemove(); },
      [&] { User.Type(Qt::Key_Escape); },
      [&] { User.Type(Qt::Key_Right, anyOf(keys)); },
      [&] { User.Click(anyPoint(), {}, Qt::RightButton); }};
  for (int i = 0; i < 150; ++i) {
    if (random() % 3 == 0) Editor.SetSelecting();
    if (random() % 2 == 0) Editor.Select(Layer.GetItem(static_cast<int>(random() % 3)));
    User.Press(anyPoint(), anyOf(keys));
    User.MoveTo(anyPoint() + TPointF(9, 6), anyOf(keys));
    anyOf(commands)();
    Editor.repaint();
    User.Release(anyPoint(), anyOf(keys));
  }

  Editor.ClearRedo();
  const QByteArray end = testing::StateOf(Editor);
  while (Editor.CanUndo()) Editor.Undo();
  EXPECT_EQ(testing::DifferenceOf(start, testing::StateOf(Editor), {}).toStdString(), "");
  while (Editor.CanRedo()) Editor.Redo();
  EXPECT_EQ(testing::DifferenceOf(end, testing::StateOf(Editor), {}).toStdString(), "");
}

INSTANTIATE_TEST_SUITE_P(Seeds, UndoWalkTest, ::testing::Range(1u, 9u));

}  // namespace
}  // namespace orv
