// The look of a table's cell that has no effect or cannot be changed.
#pragma once

#include <QVariant>

namespace orv::keywords {

// What a model answers for the colour roles; null for other roles.
QVariant GreyedCellData(int role);

}  // namespace orv::keywords
