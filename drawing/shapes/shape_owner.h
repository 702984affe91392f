// What a shape needs of the container that holds it. TZWDeContainer is the only class that derives
// from this one directly.
#pragma once

#include "drawing/shapes/shape_base.h"

namespace orv {

class ORVDRAWENGR_EXPORT TShapeOwner : public TZWDeShapeBase {
 public:
  virtual TZWDeContainer& Container() = 0;
  // Null but for layers.
  virtual TZWDeLayer* AsLayer() { return nullptr; }
  // -1 for a shape that is no child.
  virtual int IndexOf(const TZWDeShapeBase* shape) const = 0;
  // Null for a shape that is no child.
  virtual ShapePtr Extract(TZWDeShapeBase& shape) = 0;

  // Children call these before and after they change.
  virtual void DoShapeChanging(TZWDeShapeBase& shape) = 0;
  virtual void DoShapeChanged(TZWDeShapeBase& shape) = 0;

  // Adds to the hint of a shape inside where that shape lies.
  virtual void DescribePlace(TzelHintInfo& hint) const {
    if (Holder()) Holder()->DescribePlace(hint);
  }

 protected:
  ~TShapeOwner() override = default;
};

}  // namespace orv
