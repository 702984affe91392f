#include <gtest/gtest.h>

#include <QColor>

#include "drawing/colors/color_models.h"
#include "drawing/colors/color_shades.h"

namespace orv {
namespace {

constexpr TColor Gray(uint8_t value) {
  return TRgb{value, value, value};
}

TEST(Colors, HaveRedInTheLowByte) {
  EXPECT_EQ(ToQColor(TColor{0x0000FF}), QColor(Qt::red));
  EXPECT_EQ(FromQColor(QColor(1, 2, 3)), TColor{0x030201});
  EXPECT_EQ(ToQColor(clNone).alpha(), 0);
  // System colours are stored as references and resolved only for painting.
  EXPECT_EQ(static_cast<int>(clWindowText), -16777208);
  EXPECT_EQ(ToQColor(clWindowText), QColor(Qt::black));
  EXPECT_EQ(ColorToRGB(SystemColor(200)), TRgb{});
}

TEST(ColorShades, RoundHalvesToEven) {
  EXPECT_EQ(zwdGetBtnShadowOf(Gray(4)), Gray(2));
  EXPECT_EQ(zwdGetBtnHighlightOf(Gray(251)), Gray(255));
  EXPECT_EQ(zwdMixColors(clWhite, clBlack, 50), Gray(127));
  EXPECT_FALSE(zwdIsColorLight(TRgb{224, 224, 225}));
  EXPECT_TRUE(zwdIsColorLight(TRgb{224, 225, 225}));
}

TEST(ColorShades, StayWithinTheirRange) {
  EXPECT_EQ(zwdMixColors(clWhite, clBlack, 150), clBlack);
  EXPECT_EQ(zwdMixColors(clWindow, clWhite, 50), clWindow);
  EXPECT_EQ(zwdBlendColor(clBlue, 300), clWhite);
  EXPECT_EQ(zwdBlendedColor(TRgb{250, 10, 100}, -10, 10, 10, true), (TRgb{255, 20, 110}));
  EXPECT_EQ(zwdBlendedColor(TRgb{250, 5, 100}, 10, 10, -10, false), (TRgb{240, 0, 90}));
}

TEST(ColorModels, ConvertBothWays) {
  EXPECT_EQ(zwRGBToHSV({255, 0, 0}), (THsv{0, 255, 255}));
  EXPECT_EQ(zwRGBToHSV({0, 0, 255}), (THsv{240, 255, 255}));
  EXPECT_EQ(zwRGBToHSV({255, 0, 1}), (THsv{0, 255, 255}));
  EXPECT_EQ(zwdHSVtoRGB({360, 255, 255}), (TRgb{255, 0, 0}));
  EXPECT_EQ(zwdHSVtoRGB({400, 255, 255}), TRgb{});
  EXPECT_EQ(zwRGBToHSL({255, 255, 255}), (THsl{0, 0, 240}));
  EXPECT_EQ(zwRGBToHSL({255, 0, 0}), (THsl{0, 240, 120}));
  EXPECT_EQ(zwdHSLtoRGB({0, 240, 120}), (TRgb{255, 0, 0}));
  EXPECT_EQ(zwdHSLtoRGB({239, 240, 120}), (TRgb{255, 0, 0}));
  EXPECT_EQ(zwRGBToCMYK({0, 0, 0}), (TCmyk{0, 0, 0, 255}));
  EXPECT_EQ(zwdCMYKToRGB({200, 0, 0, 100}), (TRgb{0, 155, 155}));

  for (const TRgb rgb : {TRgb{0, 0, 0}, TRgb{255, 255, 255}, TRgb{200, 100, 50}, TRgb{10, 240, 30},
                         TRgb{90, 20, 160}, TRgb{33, 99, 180}}) {
    EXPECT_EQ(zwdCMYKToRGB(zwRGBToCMYK(rgb)), rgb);
    for (const TRgb back : {zwdHSVtoRGB(zwRGBToHSV(rgb)), zwdHSLtoRGB(zwRGBToHSL(rgb)),
                            zwdHSBtoRGB(zwRGBToHSB(rgb))}) {
      EXPECT_NEAR(back.R, rgb.R, 5);
      EXPECT_NEAR(back.G, rgb.G, 5);
      EXPECT_NEAR(back.B, rgb.B, 5);
    }
  }
}

}  // namespace
}  // namespace orv
