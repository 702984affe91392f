// Functions with which groups and packages pass a call on to the shapes that they hold.
#pragma once

#include "drawing/containers/shape_tree.h"

namespace orv {

void SetMembersInvisible(const TZWDeContainer& container, bool value);
// Stores for undo which of the shape and its members are invisible, since they may differ.
void SaveInvisibility(const TZWDeShapeBase& shape, pugi::xml_node node);
void RestoreInvisibility(TZWDeShapeBase& shape, pugi::xml_node node);
// Stores the shape's position for undo.
void SavePlace(const TZWDeShapeBase& shape, pugi::xml_node node);
// Moves the shape back to the position that SavePlace stored.
void RestorePlace(TZWDeShapeBase& shape, pugi::xml_node node);

// Lets the members' data links find their sources again.
void CheckMembersForDependencies(const TZWDeContainer& container);
// Lets the shape's data link find its source again or, if the shape cannot have one, those of its
// members.
void CheckShapeForDependencies(TZWDeShapeBase& shape);

}  // namespace orv
