#include "driver/render/elements/placement.h"

#include <gtest/gtest.h>

#include "driver/render/testing/test_context.h"

namespace thermdrv {
namespace {

using testing::Settings;
using testing::TestContext;

TEST(Placement, MapsARectangleOfThePage) {
  const std::pair<Settings, Rect> cases[] = {
      {{}, {10, 20, 110, 70}},
      {{{"Orientation"_param, 1}}, {20, 690, 70, 790}},
      {{{"Orientation"_param, 2}}, {690, 530, 790, 580}},
      {{{"Orientation"_param, 3}}, {530, 10, 580, 110}},
      {{{"Orientation"_param, 3}, {"RotateOrient"_param, 8}}, {20, 690, 70, 790}},
      {{{"Orientation"_param, 3}, {"PrinterType"_param, 1140}}, {10, 20, 110, 70}},
      {{{"TopDown"_param, 1}}, {10, 530, 110, 580}},
      {{{"PageOffset"_param, 2}, {"MaxWidth"_param, 1000}}, {110, 20, 210, 70}},
      {{{"PageOffset"_param, 2}, {"MaxWidth"_param, 1000}, {"Orientation"_param, 1}},
       {220, 690, 270, 790}},
      {{{"PrinterType"_param, 510}, {"ConstPar1"_param, 105}}, {5, 20, 105, 70}},
  };
  for (int index = 0; const auto& [settings, expected] : cases) {
    TestContext context(settings);
    EXPECT_EQ(MapRectToDevice(context, {110, 70, 10, 20}), expected) << index++;
  }
}

TEST(Placement, OnlyOneFamilyKeepsNegativePositions) {
  TestContext context({{"AdvancedDlg"_param, 510}});
  EXPECT_EQ(MapRectToDevice(context, {-5, -6, 10, 20}), (Rect{0, 0, 10, 20}));
  context.UsePrivateMode();
  EXPECT_EQ(MapRectToDevice(context, {-5, -6, 10, 20}), (Rect{-5, -6, 10, 20}));
}

TEST(Placement, AnchorsFollowTheTurnAndTheVerticalAxis) {
  const Point expected[2][4] = {{{11, 22}, {12, 69}, {109, 68}, {108, 21}},
                                {{11, 22}, {108, 21}, {109, 68}, {12, 69}}};
  for (const bool topDown : {false, true})
    for (int rotation = 0; rotation < 4; ++rotation)
      EXPECT_EQ(GetAnchorPoint({10, 20, 110, 70}, {1, 2}, rotation, topDown),
                expected[topDown][rotation]);
}

TEST(Placement, AlignsAGraphicToTheGridAndToBoxes) {
  TestContext context;
  AlignedRect aligned = AlignGraphicRect(context, {13, 21, 30, 40}, 8, 8);
  EXPECT_EQ(aligned.Area, (Rect{8, 16, 32, 40}));
  EXPECT_EQ(aligned.Offset, (Point{5, 5}));

  context.Set({{"HBoxRes"_param, 40}, {"HPixPerBox"_param, 5}, {"HOffsetIncrement"_param, 1}});
  aligned = AlignGraphicRect(context, {13, 21, 30, 40}, 8, 8);
  EXPECT_EQ(aligned.Area, (Rect{5, 16, 37, 40}));
  EXPECT_EQ(aligned.Offset, (Point{8, 5}));
}

}  // namespace
}  // namespace thermdrv
