// Calculates the paper size for printing a label on an installed printer.
#pragma once

#include <QSizeF>

#include "zelobjectsdb_export.h"

namespace orv {

class TzelLayoutProperties;

// The paper's size in millimetres: all labels that lie side by side, rotated, and the margins
// before them. The gap to the next row is not part of it, because the driver of a label printer
// adds it.
ZELOBJECTSDB_EXPORT QSizeF PaperOf(const TzelLayoutProperties& layout, int rotation);

}  // namespace orv
