// Conversions between red, green and blue and the models HSV, HSB, HSL and CMYK.
#pragma once

#include "drawing/colors/color.h"

namespace orv {

struct THsv {
  int H = 0;  // 0 to 359 degrees
  int S = 0;  // 0 to 255
  int V = 0;  // 0 to 255
  bool operator==(const THsv&) const = default;
};

struct THsb {
  int H = 0;  // 0 to 359 degrees
  int S = 0;  // percent
  int B = 0;  // percent
  bool operator==(const THsb&) const = default;
};

struct THsl {
  uint16_t H = 0;  // 0 to 239
  uint16_t S = 0;  // 0 to 240
  uint16_t L = 0;  // 0 to 240
  bool operator==(const THsl&) const = default;
};

struct TCmyk {
  uint8_t C = 0;
  uint8_t M = 0;
  uint8_t Y = 0;
  uint8_t K = 0;
  bool operator==(const TCmyk&) const = default;
};

// A hue of 360 counts as 0. Any other hue outside 0 to 359 gives black, unless the saturation is 0.
ORVDRAWENGR_EXPORT TRgb zwdHSVtoRGB(THsv hsv);
ORVDRAWENGR_EXPORT THsv zwRGBToHSV(TRgb rgb);
ORVDRAWENGR_EXPORT TRgb zwdHSBtoRGB(THsb hsb);
ORVDRAWENGR_EXPORT THsb zwRGBToHSB(TRgb rgb);
ORVDRAWENGR_EXPORT TRgb zwdHSLtoRGB(THsl hsl);
ORVDRAWENGR_EXPORT THsl zwRGBToHSL(TRgb rgb);
ORVDRAWENGR_EXPORT TRgb zwdCMYKToRGB(TCmyk cmyk);
ORVDRAWENGR_EXPORT TCmyk zwRGBToCMYK(TRgb rgb);

inline THsv zwdColorToHSV(TColor color) {
  return zwRGBToHSV(ColorToRGB(color));
}
inline THsb zwdColorToHSB(TColor color) {
  return zwRGBToHSB(ColorToRGB(color));
}
inline THsl zwdColorToHSL(TColor color) {
  return zwRGBToHSL(ColorToRGB(color));
}
inline TCmyk zwdColorToCMYK(TColor color) {
  return zwRGBToCMYK(ColorToRGB(color));
}
inline TColor zwdHSVtoColor(THsv hsv) {
  return zwdHSVtoRGB(hsv);
}
inline TColor zwdHSBtoColor(THsb hsb) {
  return zwdHSBtoRGB(hsb);
}
inline TColor zwdHSLtoColor(THsl hsl) {
  return zwdHSLtoRGB(hsl);
}
inline TColor zwdCMYKToColor(TCmyk cmyk) {
  return zwdCMYKToRGB(cmyk);
}

}  // namespace orv
