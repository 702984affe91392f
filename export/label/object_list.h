// The printed objects of a label, in the order in which they are exported.
#pragma once

#include "export/run/helper.h"

namespace orv {

class TzelDatasource;

// Either a shape or a query that the printer runs.
struct TQuillanObject {
  TZWDeShapeBase* Shape = nullptr;
  TzelDatasource* Source = nullptr;
  bool ColorLayer = false;
};

using TQuillanObjectList = std::vector<TQuillanObject>;

// Returns the shapes on layers for the printer's resolution, without their groups, followed by the
// queries. Warns the user if there is no such layer, or if only the other layers contain objects.
TQuillanObjectList CollectObjects(TQLHelper& helper);

// Returns the objects that are visible in print, in the order of `objects`. This must be called
// before SortShapes, so that the order is that of painting.
std::vector<TZWDeShapeBase*> PaintedShapes(const TQuillanObjectList& objects);

// Moves each object behind those that it refers to, and code blocks to the positions that they
// require.
void SortShapes(TQuillanObjectList& objects);

}  // namespace orv
