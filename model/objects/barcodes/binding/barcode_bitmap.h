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
  // The size of a module in pixels. In linear symbols y is 0, since a bar has no modules along its
  // length.
  TPoint Module;
  // All dark rectangles: bars, modules, bearer bars and marks.
  std::vector<TRect> Bars;
  // The x positions at which bars and spaces meet, for symbols whose wide elements are no whole
  // number of modules.
  std::vector<int> Edges;
  // For MaxiCode: the squares that hold its hexagons, and the square that holds its rings.
  std::vector<TRect> Hexagons;
  TRect Bullseye;

  bool IsEmpty() const { return Width <= 0 || Height <= 0; }
  // Adds a dark rectangle, without the part of it that lies outside the bitmap.
  void Fill(const TRect& r);
  // Marks the corners of `zone`. From each corner, one line leads outwards to the side and one
  // outwards up or down.
  void MarkCorners(const TRect& zone, int length);
  // Adds a margin of `by` pixels on every side.
  void Grow(int by);

  // Draws the bitmap on an opaque background. Null when the image would be unreasonably large.
  QImage ToImage(TBarColors colors) const;
};

// The path of a MaxiCode's hexagons and rings. `place` tells where on the canvas a square of the
// bitmap lies.
ZELOBJECTSDB_EXPORT QPainterPath MaxiCodePath(const TBarcodeBitmap& bitmap,
                                              const std::function<QRectF(const TRect&)>& place);

}  // namespace orv
