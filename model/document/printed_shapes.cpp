#include "model/objects/sources/printed_shapes.h"

#include "model/document/groups/group.h"
#include "model/document/links/quillan_widget.h"
#include "model/document/objects_db.h"

namespace orv {
namespace {

void CollectPrinted(const TZWDeContainer& container, std::vector<TZWDeShapeBase*>& printed) {
  for (const ShapePtr& shape : container.Items()) {
    const auto* const object = dynamic_cast<const IzelQuillanWidget*>(shape.get());
    if (const auto* const group = dynamic_cast<const TzelGroup*>(shape.get())) {
      CollectPrinted(*group, printed);
    } else if (shape->Visible() && object && !object->GetInvisible()) {
      printed.push_back(shape.get());
    }
  }
}

}  // namespace

std::vector<TZWDeShapeBase*> PrintedShapes(TzelObjectsDB& label) {
  std::vector<TZWDeShapeBase*> printed;
  for (const TZWDeLayer* const layer : label.Layers().All())
    if (layer->Visible() && layer->PrintingAllowed()) CollectPrinted(*layer, printed);
  return printed;
}

}  // namespace orv
