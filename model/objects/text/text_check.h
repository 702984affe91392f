// Finds what the texts of a label lack on this computer.
#pragma once

#include <QStringList>

#include "zelobjectsdb_export.h"

namespace orv {

class TzelObjectsDB;

// The fonts of the label that this computer lacks, in alphabetical order. Another one stands in for
// them, unless the user has chosen one for it.
ZELOBJECTSDB_EXPORT QStringList MissingFonts(TzelObjectsDB& label);

// Whether it reaches beyond the edge of its label by more than rounding, of barcodes only the bars.
// Texts and barcodes may, since they grow with their data.
ZELOBJECTSDB_EXPORT bool StandsOut(const TZWDeShapeBase& object, TzelObjectsDB& label);

}  // namespace orv
