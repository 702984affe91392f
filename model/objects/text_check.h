// Finds fonts that the texts of a label need, but this computer lacks.
#pragma once

#include <QStringList>

#include "zelobjectsdb_export.h"

namespace orv {

class TzelObjectsDB;

// Returns the fonts of the label that are not installed on this computer, in alphabetical order.
// They are replaced by another font, unless the user has selected a substitute.
ZELOBJECTSDB_EXPORT QStringList MissingFonts(TzelObjectsDB& label);

}  // namespace orv
