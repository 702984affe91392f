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

// Owns a shape without a container. Add passes the shape to a container, and Extract returns it.
using ShapePtr = std::unique_ptr<TZWDeShapeBase, DestroyShape>;

struct TZWDeShapeClass {
  const char* Name;
  ShapePtr (*Create)();
};

}  // namespace orv
