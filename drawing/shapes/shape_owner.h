// The interface of a container to the shapes in it. TZWDeContainer is the only class that derives
// from this one directly.
#pragma once

#include "drawing/shapes/shape_base.h"

namespace orv {

class ORVDRAWENGR_EXPORT TShapeOwner : public TZWDeShapeBase {
 public:
  virtual TZWDeContainer& Container() = 0;
  // The container as a layer, null when it is none.
  virtual TZWDeLayer* AsLayer() { return nullptr; }
  // The index of a child, -1 for other shapes.
  virtual int IndexOf(const TZWDeShapeBase* shape) const = 0;
  // Removes a child and returns it. Null for other shapes.
  virtual ShapePtr Extract(TZWDeShapeBase& shape) = 0;

  // Children call these before and after they change.
  virtual void DoShapeChanging(TZWDeShapeBase& shape) = 0;
  virtual void DoShapeChanged(TZWDeShapeBase& shape) = 0;

  // Adds the location of a shape in this container to the shape's hint.
  virtual void DescribePlace(TzelHintInfo& hint) const {
    if (Holder()) Holder()->DescribePlace(hint);
  }

 protected:
  ~TShapeOwner() override = default;
};

}  // namespace orv
