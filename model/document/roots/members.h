// What groups and packages pass on to the shapes that they hold.
#pragma once

#include "drawing/containers/container.h"
#include "model/document/links/quillan_widget.h"

namespace orv {

void SetMembersInvisible(const TZWDeContainer& container, bool value);
// For undo: the flags of the container and of all that it holds, which may differ.
void SaveInvisibility(const TZWDeShapeBase& shape, pugi::xml_node node);
void RestoreInvisibility(TZWDeShapeBase& shape, pugi::xml_node node);

void CheckMembersForDependencies(const TZWDeContainer& container);

// The container of a shape that holds objects of their own right. Null for other shapes, and for
// texts and barcodes, whose children are only their lines and bars.
inline TZWDeContainer* MembersOf(const TZWDeShapeBase& shape) {
  return shape.Has(TZWDeShapeStyle::zwssIsContainer)
             ? AsContainer(const_cast<TZWDeShapeBase&>(shape))
             : nullptr;
}

}  // namespace orv
