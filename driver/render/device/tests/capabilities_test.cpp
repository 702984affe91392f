#include "driver/render/device/capabilities.h"

#include <gtest/gtest.h>

#include "driver/render/testing/test_context.h"

namespace thermdrv {
namespace {

using testing::Settings;
using testing::TestContext;

TEST(Capabilities, WhatTheHeadCannotReachBecomesMargin) {
  // The expected values are the left margin, the width and the right margin.
  const std::pair<Settings, std::array<int32_t, 3>> cases[] = {
      {{{"HorzUAMode"_param, 0}}, {10, 699, 101}}, {{{"HorzUAMode"_param, 1}}, {25, 699, 86}},
      {{{"HorzUAMode"_param, 2}}, {86, 699, 25}},  {{{"HorzUAMode"_param, 3}}, {60, 699, 51}},
      {{{"HorzUAMode"_param, 4}}, {10, 800, 0}},   {{{"Orientation"_param, 1}}, {10, 800, 0}},
  };
  for (const auto& [settings, expected] : cases) {
    TestContext context({{"MaxWidth"_param, 699},
                         {"MaxHeight"_param, 5000},
                         {"FixedHorzUA"_param, 25},
                         {"LeftMargin"_param, 10}});
    context.Set(settings);
    const platform::GDIINFO info = BuildGdiInfo(context);
    EXPECT_EQ(
        (std::array{info.ptlPhysOffset.x, info.ulHorzRes, context->Param("RightMargin"_param)}),
        expected);
    EXPECT_EQ(info.szlPhysSize.cx, 810);
    EXPECT_EQ(info.ulHorzSize, -127 * info.ulHorzRes);
  }
}

TEST(Capabilities, TwoInksAreForApplicationsOnly) {
  TestContext context(
      {{"GDIColors"_param, 3}, {"TCSel0"_param, 0x7F000001}, {"TCSel1"_param, 0xFF}});
  const auto colors = PaletteColors(context);
  ASSERT_EQ(colors.size(), 16u);
  EXPECT_EQ(std::vector(colors.begin(), colors.begin() + 4),
            (std::vector<uint32_t>{0xFFFFFF, 0xFF, 1, 0xFFFFFF}));
  context.UsePrivateMode();
  EXPECT_EQ(PaletteColors(context), (std::vector<uint32_t>{0, 0xFFFFFF}));
}

}  // namespace
}  // namespace thermdrv
