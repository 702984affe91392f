// The data links of a label object.
#pragma once

#include <vector>

#include "zelobjectsdb_export.h"

namespace orv {

class TZWDeShapeBase;
class TzelDatalink;

// The object's links that are in use: its own, and those of its operands, offsets, data items or
// packed members.
ZELOBJECTSDB_EXPORT std::vector<TzelDatalink*> LinksOf(TZWDeShapeBase& shape);

}  // namespace orv
