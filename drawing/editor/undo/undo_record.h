// What an undo record holds: the shape, the action, and the state that the action is about to
// change. undo_replay.h brings that state back.
//
//   action                     content
//   a property                 an element of its name with its text; for a real number also
//                              "Geometry", as its setter may round or lose some of that
//   brush, pen, font, gradient an element of that name
//   picture                    "Picture" and "Geometry"
//   sizing                     the bounds, and those of each member in "Members"
//   removed                    the shape with its members, and its "index"
//   grouped, packed            an "o" for each member with its former "ownerid" and "index"
//   ungrouping, unpacking      the container and its "index", and an "o" for each member
//   stacking                   its "index"
//   formula, variables         the whole shape in "Construct", as for a property without a setter
//   anything else              no further content
#pragma once

#include <unordered_map>

#include "drawing/shapes/shape_base.h"

namespace orv {

// The position of a shape in the drawing: its owner, and its index there.
struct TShapePlace {
  uint32_t OwnerID = 0;
  int Index = -1;

  static TShapePlace Of(const TZWDeShapeBase& shape);
  static TShapePlace Read(pugi::xml_node node);
};
using TShapePlaces = std::unordered_map<const TZWDeShapeBase*, TShapePlace>;

struct TUndoSubject {
  const TZWDeShapeBase& Shape;
  TZWDeAction Action;
  const QString& PropName;
  bool IsSelected;
  // Where the members of a new group or pack lay before.
  const TShapePlaces& FormerPlaces;
};

// Whether an action is recorded. Actions that only announce others are not, and neither is adding
// or removing the parts of a text or barcode, which it lays out again by itself.
bool IsRecorded(const TZWDeShapeBase& shape, TZWDeAction action);
void WriteUndoRecord(pugi::xml_node record, const TUndoSubject& subject);

// Appends the element "Geometry", which some records contain, to a node.
pugi::xml_node AppendGeometry(pugi::xml_node node, const TZWDeShapeBase& shape);

}  // namespace orv
