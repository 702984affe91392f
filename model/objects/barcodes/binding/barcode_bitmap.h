// A symbol on a grid of pixels, kept as its dark shapes. Stretching real pixels would make uneven
// bars; shapes can be rounded to the dots of any printer.
#pragma once

#include <QImage>
#include <QPainterPath>
#include <vector>

#include "drawing/colors/color.h"
#include "drawing/geometry/rects.h"
#include "zelobjectsdb_export.h"

namespace orv {

struct TBarColors {
  TColor Bars = clBlack;
  TColor Background = clNone;
};

struct ZELOBJECTSDB_EXPORT TBarcodeBitmap {
  int Width = 0;
  int Height = 0;
  // In pixels. Linear symbols have none along their bars, which is 0.
  TPoint Module;
  // Also modules, bearer bars and marks.
  std::vector<TRect> Bars;
  // Where the elements begin and end, for symbols whose wide ones are no whole number of modules.
  std::vector<int> Edges;
  // MaxiCode: the squares in which its hexagons and its rings stand.
  std::vector<TRect> Hexagons;
  TRect Bullseye;

  bool IsEmpty() const { return Width <= 0 || Height <= 0; }
  // Leaves out what lies outside.
  void Fill(const TRect& r);
  // From each corner of `zone`, one line away from it to the side and one upwards or downwards.
  void MarkCorners(const TRect& zone, int length);
  // Makes it larger on every side.
  void Grow(int by);

  // Null when it would be unreasonably large. The background is opaque.
  QImage ToImage(TBarColors colors) const;
};

// The hexagons and rings, in the boxes that `place` gives for their squares.
ZELOBJECTSDB_EXPORT QPainterPath MaxiCodePath(const TBarcodeBitmap& bitmap,
                                              const std::function<QRectF(const TRect&)>& place);

}  // namespace orv
