#include "drawing/painting/rainbows.h"

#include "drawing/geometry/rounding.h"
#include "drawing/painting/control_gradients.h"

namespace orv {
namespace {

constexpr int kBands = 6;

// Calls fill(band, first colour, second colour) for each of the six bands.
template <typename F>
void EachBand(const TRect& rect, bool vertical, bool reverse, F fill) {
  if (rect.IsEmpty()) return;
  for (int n = 0; n < kBands; ++n) {
    const auto edge = [&](int size, int band) { return MulDiv(band, size, kBands); };
    TRect band = rect;
    if (vertical) {
      band.Top = rect.Top + edge(rect.Height(), n);
      band.Bottom = rect.Top + edge(rect.Height(), n + 1);
    } else {
      band.Left = rect.Left + edge(rect.Width(), n);
      band.Right = rect.Left + edge(rect.Width(), n + 1);
    }
    const int first = reverse ? kBands - n : n;
    fill(band, zwdRainbowColors[first], zwdRainbowColors[reverse ? first - 1 : first + 1]);
  }
}

void FillFading(QPainter& painter, const TRect& rect, bool vertical, TColor color, bool reverse,
                bool toBottom) {
  EachBand(rect, vertical, reverse, [&](const TRect& band, TColor first, TColor second) {
    if (toBottom) {
      zwdDrawFourGradient(painter, band, color, color, first, second);
    } else {
      zwdDrawFourGradient(painter, band, first, second, color, color);
    }
  });
}

}  // namespace

void zwdFillVerticalRainbow(QPainter& painter, const TRect& rect, bool reverse) {
  EachBand(rect, true, reverse, [&](const TRect& band, TColor first, TColor second) {
    zwdFillGradientRectVertical(painter, band, first, second, kMostBands, false);
  });
}

void zwdFillHorizontalRainbow(QPainter& painter, const TRect& rect, bool reverse) {
  EachBand(rect, false, reverse, [&](const TRect& band, TColor first, TColor second) {
    zwdFillGradientRectHorizontal(painter, band, first, second, kMostBands, false);
  });
}

void zwdFillVerticalExRainbow(QPainter& painter, const TRect& rect, TColor color, bool reverse,
                              bool toBottom) {
  FillFading(painter, rect, true, color, reverse, toBottom);
}

void zwdFillHorizontalExRainbow(QPainter& painter, const TRect& rect, TColor color, bool reverse,
                                bool toBottom) {
  FillFading(painter, rect, false, color, reverse, toBottom);
}

}  // namespace orv
