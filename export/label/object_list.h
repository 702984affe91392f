// What a label prints on a printer, in the order in which it is written.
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

// The shapes of the layers that suit the printer's resolution, without their groups, and then the
// queries. Warns when no layer suits it, or none that holds objects.
TQuillanObjectList CollectObjects(TQLHelper& helper);

// The visible objects that put ink on the label, in the order of `objects`. Call it before
// SortShapes, so that this is the order in which they are painted.
std::vector<TZWDeShapeBase*> PaintedShapes(const TQuillanObjectList& objects);

// Puts every object behind those that it refers to, and code blocks where they ask to be.
void SortShapes(TQuillanObjectList& objects);

}  // namespace orv
