#include "drawing/colors/color_shades.h"

#include <algorithm>
#include <cstdlib>

#include "drawing/geometry/rounding.h"

namespace orv {
namespace {

uint8_t Channel(int value) {
  return static_cast<uint8_t>(std::clamp(value, 0, 255));
}

// Applies a function to each channel of one or two colours.
template <typename F, typename... Colors>
TColor EachChannel(F f, Colors... colors) {
  return TRgb{Channel(f(colors.R...)), Channel(f(colors.G...)), Channel(f(colors.B...))};
}

}  // namespace

TColor zwdGetRealColor(TColor color) {
  return ColorToRGB(color);
}

TColor zwdOffsetColor(TColor color, int r, int g, int b, bool lighten) {
  const int sign = lighten ? 1 : -1;
  const auto bits = static_cast<uint32_t>(color);
  const auto shifted = [&](int shift, int offset) {
    return Channel(static_cast<int>(bits >> shift & 0xFF) + sign * std::abs(offset));
  };
  return TRgb{shifted(0, r), shifted(8, g), shifted(16, b)};
}

TColor zwdBlendedColor(TColor color, int r, int g, int b, bool lighten) {
  return zwdOffsetColor(ColorToRGB(color), r, g, b, lighten);
}

TColor zwdBlendColor(TColor color, int value) {
  value = std::clamp(value, -255, 255);
  return EachChannel([&](int c) { return c + value; }, ColorToRGB(color));
}

TColor zwdMixColors(TColor color1, TColor color2, int percent) {
  const TRgb rgb1 = ColorToRGB(color1);
  const TRgb rgb2 = ColorToRGB(color2);
  if (rgb1 == rgb2) return color1;
  percent = std::clamp(percent, -100, 100);
  return EachChannel([&](int c1, int c2) { return c1 + RoundToEven(percent * (c2 - c1) / 100.0); },
                     rgb1, rgb2);
}

bool zwdIsColorLight(TColor color) {
  const TRgb rgb = ColorToRGB(color);
  return RoundToEven((rgb.R + rgb.G + rgb.B) / 3.0) > 224;
}

TColor zwdGetBtnHighlightOf(TColor color) {
  return EachChannel([](int c) { return c + RoundToEven((255 - c) * 7 / 8.0); }, ColorToRGB(color));
}

TColor zwdGetBtnShadowOf(TColor color) {
  return EachChannel([](int c) { return c - RoundToEven(c * 3 / 8.0); }, ColorToRGB(color));
}

TColor zwdGet3DDkShadowOf(TColor color) {
  return EachChannel([](int c) { return c - RoundToEven(c * 5 / 7.0); }, ColorToRGB(color));
}

TColor zwdGetLightColor(int btnFaceWeight, int highlightWeight, int windowWeight) {
  const TRgb face = ColorToRGB(clBtnFace);
  const TRgb highlight = ColorToRGB(clHighlight);
  if (face == ColorToRGB(clBlack) || face == ColorToRGB(clWhite)) return highlight;
  return EachChannel(
      [&](int f, int h, int w) {
        return MulDiv(f, btnFaceWeight, 100) + MulDiv(h, highlightWeight, 100) +
               MulDiv(w, windowWeight, 100);
      },
      face, highlight, ColorToRGB(clWindow));
}

TColor zwdGetOfficeXPBtnColorOf(TColor color) {
  return EachChannel([](int c) { return c + MulDiv(255 - c, 16, 100); }, ColorToRGB(color));
}

TColor zwdGetOfficeXPBtnColor() {
  return zwdGetOfficeXPBtnColorOf(clBtnFace);
}
TColor zwdGetOfficeXPSelColor() {
  return zwdGetLightColor(-2, 30, 72);
}
TColor zwdGetOfficeXPDownedColor() {
  return zwdGetLightColor(11, 9, 73);
}
TColor zwdGetOfficeXPDownedSelColor() {
  return zwdGetLightColor(14, 44, 40);
}

}  // namespace orv
