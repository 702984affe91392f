// The look of a table's cell that has no effect or cannot be changed.
#pragma once

#include <QVariant>

namespace orv::keywords {

// Returns the data of a greyed cell for the colour roles, and null for other roles.
QVariant GreyedCellData(int role);

}  // namespace orv::keywords
