// Functions with which groups and packages call a function for all their members.
#pragma once

#include "drawing/containers/shape_tree.h"

namespace orv {

void SetMembersInvisible(const TZWDeContainer& container, bool value);
// Saves for undo whether the shape and each of its members are invisible, because they may be
// different.
void SaveInvisibility(const TZWDeShapeBase& shape, pugi::xml_node node);
void RestoreInvisibility(TZWDeShapeBase& shape, pugi::xml_node node);
// Stores the shape's position for undo.
void SavePlace(const TZWDeShapeBase& shape, pugi::xml_node node);
// Moves the shape back to the position that SavePlace stored.
void RestorePlace(TZWDeShapeBase& shape, pugi::xml_node node);

// Makes the members' data links search their sources again.
void CheckMembersForDependencies(const TZWDeContainer& container);
// Makes the shape's data link search its source again. If the shape cannot have a link, this is
// done for its members.
void CheckShapeForDependencies(TZWDeShapeBase& shape);

}  // namespace orv
