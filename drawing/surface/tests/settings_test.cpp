// Tests which changes of a surface's settings cause a repaint.
#include <gtest/gtest.h>

#include "drawing/surface/settings/frame_properties.h"
#include "drawing/surface/settings/grid_properties.h"
#include "drawing/surface/settings/layer_properties.h"

namespace orv {
namespace {

struct Counter {
  explicit Counter(TSurfaceSettings& settings) {
    settings.OnChange = [this] { ++Count; };
  }
  int Taken() { return std::exchange(Count, 0); }
  int Count = 0;
};

TEST(GridProperties, ReportWhatShows) {
  TZWDeGridProperties grid;
  Counter changes(grid);
  grid.SetGridType(TZWDeGridType::zwgtNone);
  EXPECT_EQ(changes.Taken(), 1);
  grid.SetColor(clRed);
  grid.SetGroupColor(clRed);
  grid.SetGroupCount(0);
  EXPECT_EQ(changes.Taken(), 0);
  EXPECT_EQ(grid.GroupCount(), 1);
  grid.SetGridType(TZWDeGridType::zwgtDot);
  grid.SetGroupColor(clBlue);
  grid.SetColor(clBlue);
  grid.SetColor(clBlue);
  EXPECT_EQ(changes.Taken(), 2);
  grid.SetX(0.1f);
  EXPECT_EQ(grid.X(), 1);
  grid.SetY(std::nanf(""));
  EXPECT_EQ(grid.Y(), 1);
}

TEST(LayerProperties, ReportWhatShows) {
  TZWDeLayerProperties page;
  Counter changes(page);
  page.SetBounds(-5, 300);
  EXPECT_EQ(changes.Taken(), 1);
  EXPECT_EQ(page.Width(), 0);
  page.Checkers().SetColorOdd(clRed);
  page.Checkers().SetWidth(1);
  EXPECT_EQ(page.Checkers().Width(), 2);
  EXPECT_EQ(changes.Taken(), 0);
  page.SetTransparency(TZWDeLayerTransparency::zwltChecked);
  page.Checkers().SetColorOdd(clBlue);
  EXPECT_EQ(changes.Taken(), 2);

  TZWDeLayerProperties copy;
  Counter copies(copy);
  copy.Assign(page);
  EXPECT_EQ(copies.Taken(), 1);
  EXPECT_EQ(copy.Height(), 300);
  EXPECT_EQ(copy.Checkers().ColorOdd(), clBlue);
  copy.Checkers().SetHeight(30);
  EXPECT_EQ(copies.Taken(), 1);
}

TEST(FrameProperties, ReportWhatShows) {
  TZWDeFrameProperties frame;
  Counter changes(frame);
  frame.SetShadowOffset(-1);
  EXPECT_EQ(frame.ShadowOffset(), 0);
  EXPECT_EQ(changes.Taken(), 1);
  frame.SetShadowColor(clNone);
  frame.SetShadowOffset(4);
  EXPECT_EQ(changes.Taken(), 0);
  TZWDeFrameProperties hidden;
  hidden.SetVisible(false);
  frame.Assign(hidden);
  EXPECT_EQ(changes.Taken(), 1);
  frame.SetColor(clRed);
  frame.Assign(hidden);
  EXPECT_EQ(changes.Taken(), 0);
  frame.SetVisible(true);
  EXPECT_EQ(changes.Taken(), 1);
}

}  // namespace
}  // namespace orv
