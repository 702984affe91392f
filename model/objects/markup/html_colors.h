// The colours that the markup of a text names.
#pragma once

#include <QStringView>

#include "drawing/colors/color.h"
#include "zelobjectsdb_export.h"

namespace orv {

// Converts "#RRGGBB" or the name of a colour in any letter case. The result is black for any other
// text.
ZELOBJECTSDB_EXPORT TColor HTML2Color(QStringView value);

}  // namespace orv
