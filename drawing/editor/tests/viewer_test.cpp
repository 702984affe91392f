#include "drawing/editor/viewer/viewer.h"

#include <gtest/gtest.h>

#include "drawing/testing/sample_shapes.h"
#include "drawing/testing/surface_user.h"

namespace orv {
namespace {

TEST(ViewerTest, TellsWhatIsPressedReleasedAndUnderTheMouse) {
  TZWDeViewer viewer;
  viewer.resize(600, 500);
  viewer.show();
  TZWDeLayer& layer = *viewer.Add(MakeShape<TZWDeLayer>());
  testing::Put<testing::TSampleBox>(layer, TRectF(10, 10, 50, 50)).SetName("a");
  testing::Put<testing::TSampleBox>(layer, TRectF(60, 10, 100, 50)).SetName("b");
  QStringList log;
  const auto note = [&](const char* what, const TZWDeShapeBase* shape) {
    log += what + (shape ? shape->Name() : QString());
  };
  viewer.OnShapeDown = [&](TZWDeSurface&, TZWDeShapeBase* shape) { note("down:", shape); };
  viewer.OnShapeMove = [&](TZWDeSurface&, TZWDeShapeBase* shape) { note("move:", shape); };
  viewer.OnShapeUp = [&](TZWDeSurface&, TZWDeShapeBase& shape) { note("up:", &shape); };
  viewer.OnShapeClick = [&](TZWDeSurface&, TZWDeShapeBase& shape) { note("click:", &shape); };
  testing::TSurfaceUser user(viewer);
  user.Click({200, 200});
  user.Drag({30, 30}, {80, 30});
  user.Click({80, 30});
  EXPECT_EQ(log.join(' '), "down: move:a down:a up:a move:b down:b up:b click:b");

  user.Press({80, 30});
  viewer.Clear();
  EXPECT_FALSE(viewer.HotShape() || viewer.DownShape());
}

}  // namespace
}  // namespace orv
