#include "common/graphics/hls.h"

#include <algorithm>
#include <cmath>

namespace orv::TzelGraphicUtils {
namespace {

uint16_t Scaled(double fraction, int range) {
  return static_cast<uint16_t>(std::nearbyint(fraction * range));
}

THlsColor Convert(QRgb color) {
  const float red = qRed(color) / 255.0f;
  const float green = qGreen(color) / 255.0f;
  const float blue = qBlue(color) / 255.0f;
  const float most = std::max({red, green, blue});
  const float least = std::min({red, green, blue});
  const double sum = double(most) + least;
  const double distance = double(most) - least;
  const double luminance = sum / 2;
  double hue = 0;
  double saturation = 0;
  if (distance > 0) {
    saturation = distance / (luminance < 0.5 ? sum : 2 - sum);
    hue = most == red     ? (green - blue) / distance
          : most == green ? (blue - red) / distance + 2
                          : (red - green) / distance + 4;
    hue /= 6;
    if (hue < 0) hue += 1;
  }
  return {Scaled(hue, 239), Scaled(luminance, 240), Scaled(saturation, 240)};
}

}  // namespace

THlsColor RGBtoHLSRange(QRgb color) {
  thread_local QRgb lastColor = 0;
  thread_local THlsColor last;  // starts as the value of black
  color &= RGB_MASK;
  if (color != lastColor) {
    lastColor = color;
    last = Convert(color);
  }
  return last;
}

}  // namespace orv::TzelGraphicUtils
