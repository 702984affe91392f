// A shape whose points users may add, insert and remove: what most label objects derive from.
#pragma once

#include "drawing/shapes/shape_base.h"

namespace orv {

class ORVDRAWENGR_EXPORT TZWDeShape : public TZWDeShapeBase {
 public:
  virtual TZWDePoint* Add(PointPtr point) { return InsertPoint(std::move(point)); }
  TZWDePoint* Add(float x, float y) override;
  // Inserts a point. Returns null, without inserting it, for an index outside 0 to the count.
  virtual TZWDePoint* Insert(int index, PointPtr point);
  virtual void Delete(int index) { Extract(GetPoint(index)); }
  virtual void Remove(TZWDePoint* point) { Extract(point); }
  // Removes the point and returns it. Null for a point that doesn't belong to this shape.
  virtual PointPtr Extract(TZWDePoint* point) { return RemovePoint(point); }
  virtual void Clear() { ClearPoints(); }

  // An unfilled shape is hit only near its outline.
  bool PointOnShape(TPointF p, float fuzz, bool editing) const override;

 protected:
  ~TZWDeShape() override = default;
};

}  // namespace orv
