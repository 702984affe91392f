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
  EXPECT_EQ(walk.Run(200), "");
}

INSTANTIATE_TEST_SUITE_P(Seeds, UndoWalkTest, ::testing::Range(1u, 9u));

}  // namespace
}  // namespace orv
