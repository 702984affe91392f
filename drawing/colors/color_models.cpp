#include "drawing/colors/color_models.h"

#include <algorithm>

#include "drawing/geometry/rounding.h"

namespace orv {
namespace {

template <typename T>
TRgb Channels(T r, T g, T b) {
  return {static_cast<uint8_t>(r), static_cast<uint8_t>(g), static_cast<uint8_t>(b)};
}

}  // namespace

TRgb zwdHSVtoRGB(THsv hsv) {
  const auto [h, s, v] = hsv;
  if (s == 0) return Channels(v, v, v);
  const int hue = h == 360 ? 0 : h;
  const int part = hue % 60;
  const int p = v - s * v / 255;
  const int q = v - s * v * part / (255 * 60);
  const int t = v - s * v * (60 - part) / (255 * 60);
  if (hue < 0) return {};
  switch (hue / 60) {
    case 0:
      return Channels(v, t, p);
    case 1:
      return Channels(q, v, p);
    case 2:
      return Channels(p, v, t);
    case 3:
      return Channels(p, q, v);
    case 4:
      return Channels(t, p, v);
    case 5:
      return Channels(v, p, q);
    default:
      return {};
  }
}

THsv zwRGBToHSV(TRgb rgb) {
  const int r = rgb.R;
  const int g = rgb.G;
  const int b = rgb.B;
  const int value = std::max({r, g, b});
  const int range = value - std::min({r, g, b});
  const int saturation = value == 0 ? 0 : MulDiv(range, 255, value);
  if (saturation == 0) return {0, 0, value};
  int hue = 0;
  if (r == value) {
    hue = MulDiv(g - b, 60, range);
  } else if (g == value) {
    hue = MulDiv(b - r, 60, range) + 120;
  } else {
    hue = MulDiv(r - g, 60, range) + 240;
  }
  return {hue < 0 ? hue + 360 : hue, saturation, value};
}

TRgb zwdHSBtoRGB(THsb hsb) {
  return zwdHSVtoRGB({hsb.H, MulDiv(hsb.S, 255, 100), MulDiv(hsb.B, 255, 100)});
}

THsb zwRGBToHSB(TRgb rgb) {
  const THsv hsv = zwRGBToHSV(rgb);
  return {hsv.H, MulDiv(hsv.S, 100, 255), MulDiv(hsv.V, 100, 255)};
}

TRgb zwdHSLtoRGB(THsl hsl) {
  // The hue is divided by 239, so that the last one is the first again.
  const float h = hsl.H / 239.0f;
  const float s = hsl.S / 240.0f;
  const float l = hsl.L / 240.0f;
  const float v = l < 0.5f ? l * (1 + s) : l + s - l * s;
  if (v <= 0) return {};
  const float m = 2 * l - v;
  const int sextant = static_cast<int>(h * 6);
  const float rise = (v - m) * (h * 6 - static_cast<float>(sextant));
  const auto channels = [](float r, float g, float b) {
    const auto channel = [](float c) { return RoundToEven(std::clamp(c, 0.0f, 1.0f) * 255); };
    return Channels(channel(r), channel(g), channel(b));
  };
  switch (sextant) {
    case 1:
      return channels(v - rise, v, m);
    case 2:
      return channels(m, v, m + rise);
    case 3:
      return channels(m, v - rise, v);
    case 4:
      return channels(m + rise, m, v);
    case 5:
      return channels(v, m, v - rise);
    default:
      return channels(v, m + rise, m);
  }
}

THsl zwRGBToHSL(TRgb rgb) {
  const float r = rgb.R / 255.0f;
  const float g = rgb.G / 255.0f;
  const float b = rgb.B / 255.0f;
  const float most = std::max({r, g, b});
  const float least = std::min({r, g, b});
  const float l = (most + least) / 2;
  float h = 0;
  float s = 0;
  if (most != least) {
    const float range = most - least;
    s = range / (l < 0.5f ? most + least : 2 - most - least);
    if (r == most) {
      h = (g - b) / range;
    } else if (g == most) {
      h = (b - r) / range + 2;
    } else {
      h = (r - g) / range + 4;
    }
    h /= 6;
    if (h < 0) h += 1;
  }
  return {static_cast<uint16_t>(RoundToEven(h * 240) % 240),
          static_cast<uint16_t>(RoundToEven(s * 240)), static_cast<uint16_t>(RoundToEven(l * 240))};
}

TRgb zwdCMYKToRGB(TCmyk cmyk) {
  const auto light = [&](int ink) { return std::max(255 - ink - cmyk.K, 0); };
  return Channels(light(cmyk.C), light(cmyk.M), light(cmyk.Y));
}

TCmyk zwRGBToCMYK(TRgb rgb) {
  const int most = std::max({rgb.R, rgb.G, rgb.B});
  const auto ink = [&](int light) { return static_cast<uint8_t>(most - light); };
  return {ink(rgb.R), ink(rgb.G), ink(rgb.B), static_cast<uint8_t>(255 - most)};
}

}  // namespace orv
