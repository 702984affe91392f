// The pen and brush of an outline. Drawing with them is antialiased on the screen, but never on
// paper.
#pragma once

#include <QPainterPath>

#include "drawing/painting/smoothing.h"
#include "drawing/shapes/shape_base.h"
#include "zelobjectsdb_export.h"

namespace orv {

struct ZELOBJECTSDB_EXPORT TInk {
  QPen Pen{Qt::NoPen};
  QBrush Brush;
  TPenMode Mode = TPenMode::pmCopy;

  // The shape's pen and brush, as far as it shows them. Dashes grow with the zoom; ends and corners
  // are round.
  static TInk Of(const TZWDeShapeBase& shape, double zoom);
  // Like Of, but with the displayed colours of a label object, which are different while it is
  // greyed out.
  template <typename Object>
  static TInk Shown(const Object& object, double zoom) {
    TInk ink = Of(object, zoom);
    ink.Pen.setColor(ToQColor(object.GetPenColor()));
    if (object.HasBrush()) ink.Brush = ToQBrush(object.GetBrushColor(), object.GetBrushStyle());
    return ink;
  }

  bool HasPen() const { return Pen.style() != Qt::NoPen; }
  bool HasBrush() const { return Brush.style() != Qt::NoBrush; }
  TInk PenAlone() const { return {Pen, {}, Mode}; }
  TInk BrushAlone() const { return {QPen(Qt::NoPen), Brush, Mode}; }

  // All drawing functions leave the ink's pen and brush on the canvas.
  void Draw(QPainter& canvas, const QPainterPath& path, const TzelDeviceCapsInfo* device,
            TSmoothing::TEdges edges = TSmoothing::TEdges::Any) const;
  // Draws a rectangle with sharp corners, which a printer's driver can send as a rectangle.
  void DrawRectangle(QPainter& canvas, const TRect& r, const TzelDeviceCapsInfo* device) const;
  // Draws a line with the pen alone. A single point is one dot.
  void DrawLine(QPainter& canvas, const QPolygonF& points, const TzelDeviceCapsInfo* device) const;
};

// Returns the colour for painting letters and bars. A printer with one ink would convert a colour
// to a halftone, which would make them illegible, so dark colours become black there. Light colours
// remain, because they may be on a dark background.
ZELOBJECTSDB_EXPORT TColor FineInk(TColor color, const TzelDeviceCapsInfo* device);

ZELOBJECTSDB_EXPORT QPainterPath RectanglePath(const TRect& r);
ZELOBJECTSDB_EXPORT QPainterPath EllipsePath(const TRect& r);
// Returns the path through the points. It is closed if the first and last points are equal.
ZELOBJECTSDB_EXPORT QPainterPath PathThrough(const QPolygonF& points);

// Draws both diagonals of the rectangle to cross out an object.
ZELOBJECTSDB_EXPORT void CrossOut(QPainter& canvas, const TRect& r,
                                  const TzelDeviceCapsInfo* device);

}  // namespace orv
