#include "model/objects/outlines/point_line.h"

#include "drawing/geometry/handle_square.h"
#include "drawing/geometry/lines.h"

namespace orv::line {

std::vector<int> DistinctIndexes(const TZWDeShapeBase& shape) {
  std::vector<int> indexes;
  for (int i = 0; i < shape.GetPointCount(); ++i) {
    if (i == 0 || shape.GetPointValue(i) != shape.GetPointValue(i - 1)) indexes.push_back(i);
  }
  return indexes;
}

TDPointArray Outline(const TZWDeShapeBase& shape, bool closed) {
  TDPointArray points;
  for (const int index : DistinctIndexes(shape)) points.push_back(shape.GetPointValue(index));
  if (closed && points.size() > 2) points.push_back(points.front());
  return points;
}

std::optional<size_t> SegmentNear(std::span<const TPointF> points, TPointF p, float fuzz) {
  for (size_t i = 1; i < points.size(); ++i) {
    if (points[i - 1] != points[i] &&
        TZWDeUtils::NearLine(p, points[i - 1], points[i], std::max(fuzz, 0.0f)))
      return i - 1;
  }
  return std::nullopt;
}

bool IsNear(std::span<const TPointF> points, TPointF p, float fuzz) {
  if (points.size() != 1) return SegmentNear(points, p, fuzz).has_value();
  return p == points.front() || SquareAround(points.front(), fuzz).Contains(p);
}

bool Touches(std::span<const TPointF> points, const TRectF& r) {
  for (size_t i = 0; !r.IsEmpty() && i < points.size(); ++i) {
    if (r.Contains(points[i])) return true;
    if (i > 0 && TZWDeUtils::DoLineIntersectRect(points[i - 1], points[i], r)) return true;
  }
  return false;
}

TZWDePoint* InsertOnSegment(TZWDeShape& shape, size_t segment, TPointF p) {
  const std::vector<int> indexes = DistinctIndexes(shape);
  const int index = segment + 1 < indexes.size() ? indexes[segment + 1] : shape.GetPointCount();
  return shape.Insert(index, std::make_unique<TZWDePoint>(p));
}

void DrawSelection(const TSelectionPainter& selection, const TZWDeShapeBase& shape, bool closed) {
  TDPointArray points;
  for (int i = 0; i < shape.GetPointCount(); ++i)
    points.push_back(shape.GetPointValue(i) + selection.OffsetOf(TZWDePointType::zwptPoint, i));
  if (closed && points.size() > 2) points.push_back(points.front());
  selection.Line(selection.Place().Dots(points));
  selection.PointHandles(shape);
}

}  // namespace orv::line
