// A shape with the members of its groups and packs, to any depth: walked, stored and made again.
// In XML each shape is an element with its "Class", and its members are the "o" in its "os".
#pragma once

#include <functional>

#include "drawing/containers/container.h"

namespace orv {

// Empty but for groups, packs and layers: the parts of a text or barcode are no members.
ORVDRAWENGR_EXPORT std::span<const ShapePtr> MembersOf(const TZWDeShapeBase& shape);

// How many groups and packs may lie within each other. Whatever walks them uses the stack.
inline constexpr int kMostLevels = 64;
// How many do, with the shape itself. 0 for one that is neither.
ORVDRAWENGR_EXPORT int LevelsOf(const TZWDeShapeBase& shape);

// The shape, then each of its members with theirs. None may come or go meanwhile.
template <typename F>
void ForShapeTree(TZWDeShapeBase& shape, const F& visit) {
  visit(shape);
  for (const ShapePtr& member : MembersOf(shape)) ForShapeTree(*member, visit);
}

// Into an element that has no "Class" yet.
ORVDRAWENGR_EXPORT void SaveShapeTree(const TZWDeShapeBase& shape, pugi::xml_node node);
// The same without the members. Gives the element for them, null when there are none.
ORVDRAWENGR_EXPORT pugi::xml_node SaveShapeAlone(const TZWDeShapeBase& shape, pugi::xml_node node);

// Null for a class that is not registered; members of such a class are left out. `load` fills each
// new shape from its element.
using TShapeLoader = std::function<void(TZWDeShapeBase& shape, pugi::xml_node node)>;
ORVDRAWENGR_EXPORT ShapePtr LoadShapeTree(pugi::xml_node node, const TShapeLoader& load);

// Inserts the shape and reports each member to the layer too, as if they had been inserted one by
// one. Null when the container refuses the shape or a listener destroys it.
ORVDRAWENGR_EXPORT TZWDeShapeBase* InsertShapeTree(TZWDeContainer& owner, int index,
                                                   ShapePtr shape);

}  // namespace orv
