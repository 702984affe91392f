// A shape class as a value: the name under which documents store its shapes, and how to make one.
// Each shape class has one of these as a constant.
#pragma once

#include <memory>

#include "orvdrawengr_export.h"

namespace orv {

class TZWDeShapeBase;

struct DestroyShape {
  ORVDRAWENGR_EXPORT void operator()(TZWDeShapeBase* shape) const;
};

// Holds a shape that stands alone. Containers take one and give one back.
using ShapePtr = std::unique_ptr<TZWDeShapeBase, DestroyShape>;

struct TZWDeShapeClass {
  const char* Name;
  ShapePtr (*Create)();
};

}  // namespace orv
