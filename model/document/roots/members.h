// What groups and packages pass on to the shapes that they hold.
#pragma once

#include "drawing/containers/shape_tree.h"

namespace orv {

void SetMembersInvisible(const TZWDeContainer& container, bool value);
// For undo: the flags of the container and of all that it holds, which may differ.
void SaveInvisibility(const TZWDeShapeBase& shape, pugi::xml_node node);
void RestoreInvisibility(TZWDeShapeBase& shape, pugi::xml_node node);
// Also for undo: where the shape lies, so that it can be moved back there.
void SavePlace(const TZWDeShapeBase& shape, pugi::xml_node node);
void RestorePlace(TZWDeShapeBase& shape, pugi::xml_node node);

void CheckMembersForDependencies(const TZWDeContainer& container);
// The same for one shape, or for what it holds.
void CheckShapeForDependencies(TZWDeShapeBase& shape);

}  // namespace orv
