#include "model/objects/outlines/box_points.h"

#include "drawing/shapes/shape_guards.h"

namespace orv::box {

TPointF PointOf(const TRectF& box, int index) {
  const TPointF middle = box.Center();
  const TPointF points[kPointCount] = {
      {box.Left, box.Top}, {box.Right, box.Top},  {box.Right, box.Bottom}, {box.Left, box.Bottom},
      {middle.x, box.Top}, {box.Right, middle.y}, {middle.x, box.Bottom},  {box.Left, middle.y}};
  return points[index % kPointCount];
}

TRectF Dragged(TRectF box, int index, TPointF move) {
  if (index < 0 || index >= kPointCount) return box;
  // The handle of an edge moves the corner at which the edge begins, but only perpendicularly to
  // the edge.
  if (index >= kCornerCount) (index % 2 == 0 ? move.x : move.y) = 0;
  box.MoveCorner(index % kCornerCount, move);
  return box;
}

TRectF BeforeMoveOf(const TZWDeShapeBase& shape, int index) {
  // Moving a corner does not change the diagonal between its two neighbours, so the box is rebuilt
  // from that.
  const int first = index == 0 || index == 2 ? 1 : 0;
  return TRectF::At(shape.GetPointValue(first)).United(shape.GetPointValue(first + 2));
}

void PlacePoints(TZWDeShapeBase& shape, const TRectF& box) {
  const TShapeUpdate update(shape);
  const TPointUpdate pointUpdate(shape);
  for (int i = 0; i < shape.GetPointCount(); ++i) {
    const TPointF p = PointOf(box, i);
    shape.GetPoint(i)->SetPosition2(p.x, p.y);
  }
}

void SetPointCount(TZWDeShapeBase& shape, int count) {
  const TRectF box = shape.TZWDeShapeBase::GetBounds();
  const TShapeUpdate update(shape);
  const TNotifyLock lock(shape);
  while (shape.GetPointCount() > count)
    shape.RemovePoint(shape.GetPoint(shape.GetPointCount() - 1));
  while (shape.GetPointCount() < count)
    shape.InsertPoint(std::make_unique<TZWDePoint>(PointOf(box, shape.GetPointCount())));
}

bool Contains(const TRectF& box, double angle, TPointF p) {
  return box.Contains(angle == 0 ? p : TZWDeUtils::RotatePoint(p, -angle, box.Center()));
}

}  // namespace orv::box
