// Finds what the texts of a label lack on this computer.
#pragma once

#include <QStringList>

#include "zelobjectsdb_export.h"

namespace orv {

class TzelObjectsDB;

// The fonts of the label that this computer lacks, in alphabetical order. Another one stands in for
// them, unless the user has chosen one for it.
ZELOBJECTSDB_EXPORT QStringList MissingFonts(TzelObjectsDB& label);

}  // namespace orv
