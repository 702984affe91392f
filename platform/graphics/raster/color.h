// Colours with transparency, which are used in pictures.
#pragma once

#include "platform/graphics/primitives.h"

namespace platform {

// 0xAARRGGBB, not premultiplied.
using Argb = uint32_t;

inline constexpr uint8_t kOpaque = 255;

constexpr uint32_t SwapRedAndBlue(uint32_t color) {
  return (color & 0xFF) << 16 | (color & 0xFF00) | (color >> 16 & 0xFF);
}

constexpr Argb ToArgb(COLORREF color, uint8_t alpha = kOpaque) {
  return uint32_t(alpha) << 24 | SwapRedAndBlue(color);
}

constexpr COLORREF ColorOf(Argb pixel) {
  return SwapRedAndBlue(pixel);
}

constexpr int AlphaOf(Argb pixel) {
  return int(pixel >> 24);
}

// Channel 0 is red.
constexpr int ChannelOf(COLORREF color, int channel) {
  return int(color >> 8 * channel & 0xFF);
}

constexpr int LuminanceOf(COLORREF color) {
  return (77 * ChannelOf(color, 0) + 151 * ChannelOf(color, 1) + 28 * ChannelOf(color, 2)) >> 8;
}

// The pixel laid over the background.
constexpr COLORREF Blend(Argb pixel, COLORREF background) {
  const int alpha = AlphaOf(pixel);
  COLORREF result = 0;
  for (int channel = 0; channel < 3; ++channel) {
    const int sum = ChannelOf(ColorOf(pixel), channel) * alpha +
                    ChannelOf(background, channel) * (kOpaque - alpha);
    result |= COLORREF((sum + kOpaque / 2) / kOpaque) << 8 * channel;
  }
  return result;
}

}  // namespace platform
