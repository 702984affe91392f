// Calculates the paper size for printing a label on an installed printer.
#pragma once

#include <QSizeF>

#include "zelobjectsdb_export.h"

namespace orv {

class TzelLayoutProperties;

// Returns the size of the paper in millimetres. This includes all labels in a row, rotated, and the
// margins before them. It does not include the gap to the next row, because the driver of a label
// printer adds that.
ZELOBJECTSDB_EXPORT QSizeF PaperOf(const TzelLayoutProperties& layout, int rotation);

}  // namespace orv
