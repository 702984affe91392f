// Functions that visit, save and load a shape together with the members of its groups and packs, to
// any depth. In XML each shape is an element with its "Class", and its members are the elements "o"
// in its element "os".
#pragma once

#include <functional>

#include "drawing/containers/container.h"

namespace orv {

// The members of a group, pack or layer. Empty for other shapes: the parts of a text or barcode are
// not members.
ORVDRAWENGR_EXPORT std::span<const ShapePtr> MembersOf(const TZWDeShapeBase& shape);

// How deeply groups and packs may be nested. Functions that visit them are recursive and use the
// stack.
inline constexpr int kMostLevels = 64;
// How deeply groups and packs are nested in the shape, itself included. 0 when it is neither.
ORVDRAWENGR_EXPORT int LevelsOf(const TZWDeShapeBase& shape);

// Calls `visit` for the shape, then for its members at any depth. `visit` must not insert or remove
// members.
template <typename F>
void ForShapeTree(TZWDeShapeBase& shape, const F& visit) {
  visit(shape);
  for (const ShapePtr& member : MembersOf(shape)) ForShapeTree(*member, visit);
}

// Saves the shape with its members into an element that has no "Class" yet.
ORVDRAWENGR_EXPORT void SaveShapeTree(const TZWDeShapeBase& shape, pugi::xml_node node);
// Saves the shape without its members. Returns the element "os" for them, null when there are none.
ORVDRAWENGR_EXPORT pugi::xml_node SaveShapeAlone(const TZWDeShapeBase& shape, pugi::xml_node node);

// Creates the shape that an element describes, with its members; `load` fills each new shape from
// its element. Returns null for a class that is not registered, and leaves out members of such a
// class.
using TShapeLoader = std::function<void(TZWDeShapeBase& shape, pugi::xml_node node)>;
ORVDRAWENGR_EXPORT ShapePtr LoadShapeTree(pugi::xml_node node, const TShapeLoader& load);

// Inserts the shape and reports each member to the layer too, as if they had been inserted one by
// one. Returns null when the container refuses the shape or a listener destroys it.
ORVDRAWENGR_EXPORT TZWDeShapeBase* InsertShapeTree(TZWDeContainer& owner, int index,
                                                   ShapePtr shape);

}  // namespace orv
