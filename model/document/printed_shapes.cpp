#include "model/document/printed_shapes.h"

#include "model/document/groups/group.h"
#include "model/document/links/quillan_widget.h"
#include "model/document/objects_db.h"

namespace orv {
namespace {

template <typename F>
void CollectPrinted(const TZWDeContainer& container, const F& isWanted,
                    std::vector<TZWDeShapeBase*>& printed) {
  for (const ShapePtr& shape : container.Items()) {
    if (!isWanted(*shape)) continue;
    const auto* const object = dynamic_cast<const IzelQuillanWidget*>(shape.get());
    if (const auto* const group = dynamic_cast<const TzelGroup*>(shape.get())) {
      CollectPrinted(*group, isWanted, printed);
    } else if (shape->Visible() && object && object->IsPrinted()) {
      printed.push_back(shape.get());
    }
  }
}

template <typename F>
std::vector<TZWDeShapeBase*> PrintedOf(TzelObjectsDB& label, const F& isWanted) {
  std::vector<TZWDeShapeBase*> printed;
  for (const TZWDeLayer* const layer : label.Layers().All())
    if (layer->Visible() && layer->PrintingAllowed()) CollectPrinted(*layer, isWanted, printed);
  return printed;
}

}  // namespace

std::vector<TZWDeShapeBase*> PrintedShapes(TzelObjectsDB& label) {
  return PrintedOf(label, [](const TZWDeShapeBase&) { return true; });
}

std::vector<TZWDeShapeBase*> PrintedShapesIn(const TRectF& area, TzelObjectsDB& label) {
  return PrintedOf(label, [&](TZWDeShapeBase& shape) { return shape.Extent().Intersects(area); });
}

}  // namespace orv
