// The objects of a label that a print shows.
#pragma once

#include <vector>

#include "drawing/geometry/rects.h"
#include "zelobjectsdb_export.h"

namespace orv {

class TZWDeShapeBase;
class TzelObjectsDB;

// The printed objects in the order in which they are drawn. Groups are replaced by their members,
// packs are not.
ZELOBJECTSDB_EXPORT std::vector<TZWDeShapeBase*> PrintedShapes(TzelObjectsDB& label);
// Only those that may reach into the area, which is in internal units. This takes much less time.
ZELOBJECTSDB_EXPORT std::vector<TZWDeShapeBase*> PrintedShapesIn(const TRectF& area,
                                                                 TzelObjectsDB& label);

}  // namespace orv
