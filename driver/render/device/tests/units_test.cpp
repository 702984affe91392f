#include "driver/render/device/units.h"

#include <gtest/gtest.h>

#include "driver/render/testing/test_context.h"

namespace thermdrv {
namespace {

using testing::TestContext;

TEST(Units, PageAndMarginsFollowTheRotation) {
  // The expected values are the width, the height, and the left, top, right and bottom margins.
  const std::vector<int32_t> expected[] = {{960, 1880, 10, 40, 30, 80},
                                           {1880, 960, 40, 30, 80, 10},
                                           {960, 1880, 30, 80, 10, 40},
                                           {1880, 960, 80, 10, 40, 30}};
  for (int rotation = 0; rotation < 4; ++rotation) {
    TestContext context({{"HDPI"_param, 254},
                         {"VDPI"_param, 508},
                         {"PageWidth"_param, 1000},
                         {"PageHeight"_param, 1000},
                         {"LeftMargin"_param, 10},
                         {"TopMargin"_param, 20},
                         {"RightMargin"_param, 30},
                         {"BottomMargin"_param, 40},
                         {"Orientation"_param, rotation}});
    ConvertSettingsToDots(context);
    std::vector<int32_t> dots;
    for (const int number : {"PageWidth"_param, "PageHeight"_param, "LeftMargin"_param,
                             "TopMargin"_param, "RightMargin"_param, "BottomMargin"_param})
      dots.push_back(context->Param(number));
    EXPECT_EQ(dots, expected[rotation]) << rotation;
    EXPECT_EQ(context->Org.PrintableWidth, 960);
    EXPECT_EQ(context->Org.PrintableHeight, 940);
  }
}

TEST(Units, RoundsNegativeLengthsByPrinterType) {
  for (const auto& [type, dots] : {std::pair{850, 0}, {860, -1}}) {
    TestContext context({{"PrinterType"_param, type}, {"HDPI"_param, 203}, {"XOffset"_param, -1}});
    ConvertSettingsToDots(context);
    EXPECT_EQ(context->Param("XOffset"_param), dots);
  }
}

TEST(Units, AModelCanTurnThePage) {
  for (const auto& [turns, orientation] : {std::pair{1, 1}, {2, 2}, {3, 3}}) {
    TestContext context({{"RotateOrient"_param, turns}});
    ConvertSettingsToDots(context);
    EXPECT_EQ(GetPageRotation(context.Pdev()), orientation);
  }
}

TEST(Units, IntHypot) {
  EXPECT_EQ(IntHypot(203, 203), 287);
  EXPECT_EQ(IntHypot(300, 203), 363);
  EXPECT_EQ(IntHypot(0, -5), 5);
  EXPECT_EQ(IntHypot(3, 4), 5);
}

}  // namespace
}  // namespace thermdrv
