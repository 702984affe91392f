#include "model/document/parts/document.h"

#include "drawing/containers/layer.h"

namespace orv {

IzelDocument* DocumentOf(const TZWDeShapeBase& shape) {
  const TZWDeLayer* const layer = shape.GetLayer();
  return layer ? layer->ObjectsDB : nullptr;
}

}  // namespace orv
