// The data links of a label object or query.
#pragma once

#include <vector>

#include "zelobjectsdb_export.h"

namespace orv {

class TZWDeShapeBase;
class TzelDatalink;
class TzelDatasource;

// Returns the links of the object that are in use. These are its own link and those of its
// operands, offsets, data items and packed members.
ZELOBJECTSDB_EXPORT std::vector<TzelDatalink*> LinksOf(TZWDeShapeBase& shape);
// Returns the links of the query's parameters that are in use.
ZELOBJECTSDB_EXPORT std::vector<TzelDatalink*> LinksOf(TzelDatasource& query);

}  // namespace orv
