#include "drawing/shapes/shape.h"

#include "drawing/shapes/shape_guards.h"

namespace orv {

TZWDePoint* TZWDeShape::Add(float x, float y) {
  return Add(std::make_unique<TZWDePoint>(TPointF(x, y)));
}

TZWDePoint* TZWDeShape::Insert(int index, PointPtr point) {
  if (!point || index < 0 || index > GetPointCount()) return nullptr;
  const TShapeUpdate update(*this);
  TZWDePoint* const inserted = InsertPoint(std::move(point));
  MovePoint(GetPointCount() - 1, index);
  return inserted;
}

}  // namespace orv
