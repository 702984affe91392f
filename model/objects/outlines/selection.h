// Draws the selection marks of a shape in the editor: its outline while it is being dragged, and
// its handles.
#pragma once

#include "drawing/painting/painter_state.h"
#include "model/objects/outlines/ink.h"
#include "model/objects/outlines/placement.h"

namespace orv {

// Draws the selection of a single shape. The canvas can be rotated after this object was created.
// The destructor restores it.
class ZELOBJECTSDB_EXPORT TSelectionPainter {
 public:
  TSelectionPainter(QPainter& canvas, TPlacement place, const TZWDeDragPoint& drag,
                    const TZWDeSelectionData& data);

  const TPlacement& Place() const { return FPlace; }
  // Returns how far this part of the shape is being dragged, which is (0, 0) for all other parts.
  TPointF OffsetOf(TZWDePointType type, int index) const;

  // Makes a line under the mouse visible, even if the editor has no line style for that.
  void HighlightHotLine();

  void Outline(const QPainterPath& path) const;
  void Line(const QPolygonF& points) const;
  // Draws a flat box as a line, and any other box as the path that `pathOf` returns.
  void Figure(const TRectF& box, const std::function<QPainterPath(const TRect&)>& pathOf) const;

  // Draws the handles of all points. They are only visible while nothing is being dragged.
  void PointHandles(const TZWDeShapeBase& shape) const;
  void ControlHandle(TPointF p) const;
  // Draws the line from a point to a handle that bends the curve there, and that handle.
  void CurveHandle(TPointF point, TPointF handle) const;

 private:
  bool ShowsHandles() const;
  void Handle(TPointF p, TColor fill, TColor outline) const;

  QPainter& FCanvas;
  TPainterState FState;
  TPlacement FPlace;
  const TZWDeDragPoint& FDrag;
  const TZWDeSelectionData& FData;
  TInk FInk;
};

}  // namespace orv
