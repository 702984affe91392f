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
  // The width in pixels of the quiet zone that readers need around the bitmap. It is 0 when the
  // bitmap contains the quiet zone.
  int QuietZone = 0;
  // All dark rectangles: bars, modules, bearer bars and marks.
  std::vector<TRect> Bars;
  // The x positions of the edges between bars and spaces. They are only set for symbols whose wide
  // elements are not a whole number of modules wide.
  std::vector<int> Edges;
  // For MaxiCode: the squares around its hexagons, and the square around its rings.
  std::vector<TRect> Hexagons;
  TRect Bullseye;

  bool IsEmpty() const { return Width <= 0 || Height <= 0; }
  // Adds a dark rectangle. Parts outside the bitmap are removed.
  void Fill(const TRect& r);
  // Marks the corners of `zone`. From each corner, one line leads outwards to the side and one
  // outwards up or down.
  void MarkCorners(const TRect& zone, int length);
  // Adds a margin of `by` pixels on every side, which is a part of the quiet zone.
  void Grow(int by);

  // Draws the bitmap on an opaque background. Null when the image would be unreasonably large.
  QImage ToImage(TBarColors colors) const;
};

// Returns the path of a MaxiCode's hexagons and rings. `place` converts a square of the bitmap to
// its position on the canvas.
ZELOBJECTSDB_EXPORT QPainterPath MaxiCodePath(const TBarcodeBitmap& bitmap,
                                              const std::function<QRectF(const TRect&)>& place);

}  // namespace orv
