#include "drawing/painting/control_gradients.h"

#include <QLinearGradient>
#include <QPainter>
#include <vector>

#include "drawing/geometry/rounding.h"
#include "drawing/painting/pixel_lines.h"

namespace orv {
namespace {

struct Band {
  int Begin;
  int Size;
};

// Returns the number of steps between the bands of a gradient. With 0 steps there is a single band.
int StepsOf(int size, int bands) {
  return std::min({bands, size - 1, kMostBands});
}

std::vector<Band> BandsOf(int size, int steps) {
  if (steps == 0) return {{0, size}};
  std::vector<Band> bands;
  int begin = 0;
  for (int i = 0; i <= steps && begin < size; ++i) {
    const int wanted = MulDiv(i, size - 1, steps) - MulDiv(i - 1, size - 1, steps);
    bands.push_back({begin, std::clamp(wanted, 1, size - begin)});
    begin += bands.back().Size;
  }
  return bands;
}

TRgb Between(TRgb from, TRgb to, int step, int steps) {
  if (steps == 0) return from;
  const auto channel = [&](int a, int b) {
    return static_cast<uint8_t>(std::clamp(a - MulDiv(step, a - b, steps), 0, 255));
  };
  return {channel(from.R, to.R), channel(from.G, to.G), channel(from.B, to.B)};
}

}  // namespace

void zwdDrawGradient(QPainter& painter, const TRect& rect, TZWDeGradient gradient, TColor color1,
                     TColor color2) {
  if (gradient == TZWDeGradient::zwdgNone || rect.IsEmpty()) return;
  const bool across =
      gradient == TZWDeGradient::zwdgLeftToRight || gradient == TZWDeGradient::zwdgRightToLeft;
  const bool backwards =
      gradient == TZWDeGradient::zwdgRightToLeft || gradient == TZWDeGradient::zwdgBottomToTop;
  if (backwards) std::swap(color1, color2);
  QLinearGradient fill(rect.Left, rect.Top, across ? rect.Right : rect.Left,
                       across ? rect.Top : rect.Bottom);
  fill.setColorAt(0, ToQColor(color1));
  fill.setColorAt(1, ToQColor(color2));
  painter.fillRect(rect.ToQt(), fill);
}

void zwdFillGradientRect(QPainter& painter, const TRect& rect, int bands, TZWDeGradient gradient,
                         TColor color1, TColor color2) {
  switch (gradient) {
    case TZWDeGradient::zwdgNone:
      return;
    case TZWDeGradient::zwdgLeftToRight:
    case TZWDeGradient::zwdgRightToLeft:
      return zwdFillGradientRectHorizontal(painter, rect, color1, color2, bands,
                                           gradient == TZWDeGradient::zwdgRightToLeft);
    case TZWDeGradient::zwdgTopToBottom:
    case TZWDeGradient::zwdgBottomToTop:
      return zwdFillGradientRectVertical(painter, rect, color1, color2, bands,
                                         gradient == TZWDeGradient::zwdgBottomToTop);
  }
}

void zwdFillGradientRectHorizontal(QPainter& painter, const TRect& rect, TColor beginColor,
                                   TColor endColor, int bands, bool reverse) {
  if (rect.IsEmpty() || bands < 0) return;
  if (reverse) std::swap(beginColor, endColor);
  const int steps = StepsOf(rect.Width(), bands);
  int step = 0;
  for (const Band& band : BandsOf(rect.Width(), steps)) {
    const int left = rect.Left + band.Begin;
    FillRect(painter, {left, rect.Top, left + band.Size, rect.Bottom},
             Between(ColorToRGB(beginColor), ColorToRGB(endColor), step++, steps));
  }
}

void zwdFillGradientRectVertical(QPainter& painter, const TRect& rect, TColor beginColor,
                                 TColor endColor, int bands, bool reverse) {
  if (rect.IsEmpty() || bands < 0) return;
  if (reverse) std::swap(beginColor, endColor);
  const int steps = StepsOf(rect.Height(), bands);
  int step = 0;
  for (const Band& band : BandsOf(rect.Height(), steps)) {
    const int top = rect.Top + band.Begin;
    FillRect(painter, {rect.Left, top, rect.Right, top + band.Size},
             Between(ColorToRGB(beginColor), ColorToRGB(endColor), step++, steps));
  }
}

void zwdFillTriGradient(QPainter& painter, const TRect& rect, TColor color1, TColor color2,
                        TColor color3, int bands) {
  zwdFillFourGradient(painter, rect, color1, color2, color1, color3, bands);
}

void zwdFastFillTriGradient(QPainter& painter, const TRect& rect, TColor color1, TColor color2,
                            TColor color3) {
  if (rect.IsEmpty()) return;
  constexpr int kCells = 65;
  constexpr int kStep = 4;
  for (int i = 0; i < kCells; ++i) {
    const TRgb right = Between(ColorToRGB(color2), ColorToRGB(color3), kStep * i, 255);
    const int top = MulDiv(kStep * i, rect.Height(), 255);
    for (int j = 0; j < kCells; ++j) {
      // The cells overlap by one step downwards, so that no gap shows.
      const TRect cell(MulDiv(kStep * j, rect.Width(), 255), top,
                       MulDiv(kStep * (j + 1), rect.Width(), 255),
                       top + MulDiv(kStep + 1, rect.Height(), 255));
      FillRect(painter, cell.Moved(rect.Left, rect.Top).Intersected(rect),
               Between(ColorToRGB(color1), right, kStep * j, 255));
    }
  }
}

void zwdFillFourGradient(QPainter& painter, const TRect& rect, TColor color1, TColor color2,
                         TColor color3, TColor color4, int bands) {
  if (rect.IsEmpty() || bands < 0) return;
  const int rows = StepsOf(rect.Height(), bands);
  const int columns = StepsOf(rect.Width(), bands);
  const std::vector<Band> columnBands = BandsOf(rect.Width(), columns);
  int row = 0;
  for (const Band& rowBand : BandsOf(rect.Height(), rows)) {
    const TRgb left = Between(ColorToRGB(color1), ColorToRGB(color3), row, rows);
    const TRgb right = Between(ColorToRGB(color2), ColorToRGB(color4), row, rows);
    ++row;
    int column = 0;
    for (const Band& band : columnBands) {
      const TRect cell(band.Begin, rowBand.Begin, band.Begin + band.Size,
                       rowBand.Begin + rowBand.Size);
      FillRect(painter, cell.Moved(rect.Left, rect.Top), Between(left, right, column++, columns));
    }
  }
}

TColor zwdHorizontalGradientColorOf(TPoint p, const TRect& rect, TColor beginColor, TColor endColor,
                                    int bands, bool reverse) {
  if (reverse) std::swap(beginColor, endColor);
  if (rect.Width() <= 1 || beginColor == endColor || p.x < rect.Left) return beginColor;
  if (p.x >= rect.Right) return endColor;
  const int steps = StepsOf(rect.Width(), bands);
  return Between(ColorToRGB(beginColor), ColorToRGB(endColor),
                 MulDiv(p.x - rect.Left, steps, rect.Width()), steps);
}

TColor zwdVerticalGradientColorOf(TPoint p, const TRect& rect, TColor beginColor, TColor endColor,
                                  int bands, bool reverse) {
  if (rect.Height() <= 1 || beginColor == endColor || !rect.Contains(p)) return beginColor;
  if (reverse) std::swap(beginColor, endColor);
  const int steps = StepsOf(rect.Height(), bands);
  return Between(ColorToRGB(beginColor), ColorToRGB(endColor),
                 MulDiv(p.y - rect.Top, steps, rect.Height()), steps);
}

TColor zwdGradientFourColorOf(TPoint p, const TRect& rect, TColor color1, TColor color2,
                              TColor color3, TColor color4, int bands) {
  if (!rect.Contains(p)) return color1;
  const int rows = StepsOf(rect.Height(), bands);
  const int columns = StepsOf(rect.Width(), bands);
  const int row = MulDiv(p.y - rect.Top, rows, rect.Height());
  return Between(Between(ColorToRGB(color1), ColorToRGB(color3), row, rows),
                 Between(ColorToRGB(color2), ColorToRGB(color4), row, rows),
                 MulDiv(p.x - rect.Left, columns, rect.Width()), columns);
}

}  // namespace orv
