// The data links of a label object.
#pragma once

#include <vector>

#include "zelobjectsdb_export.h"

namespace orv {

class TZWDeShapeBase;
class TzelDatalink;

// Returns the links of the object that are in use. These are its own link and those of its
// operands, offsets, data items and packed members.
ZELOBJECTSDB_EXPORT std::vector<TzelDatalink*> LinksOf(TZWDeShapeBase& shape);

}  // namespace orv
