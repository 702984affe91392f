// Filters that a user has typed for the records of a label.
#pragma once

#include "container/datasets/data_set.h"
#include "zelobjectsdb_export.h"

namespace orv {

// Translates the values of a filter into the form that the records have: users write 19,99 and
// 24.12.31, as they see it on the label. Throws EDataSetError for a text that is no filter.
ZELOBJECTSDB_EXPORT QString StoredFilter(TDataSet& records, const QString& filter);

}  // namespace orv
