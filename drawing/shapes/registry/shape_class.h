// Describes a shape class: the name under which documents store its shapes, and how to create one.
// Each shape class has such a constant.
#pragma once

#include <memory>

#include "orvdrawengr_export.h"

namespace orv {

class TZWDeShapeBase;

struct DestroyShape {
  ORVDRAWENGR_EXPORT void operator()(TZWDeShapeBase* shape) const;
};

// Owns a shape that lies in no container. Containers take one in Add and return one from Extract.
using ShapePtr = std::unique_ptr<TZWDeShapeBase, DestroyShape>;

struct TZWDeShapeClass {
  const char* Name;
  ShapePtr (*Create)();
};

}  // namespace orv
