// The colours that the markup of a text names.
#pragma once

#include <QStringView>

#include "drawing/colors/color.h"
#include "zelobjectsdb_export.h"

namespace orv {

// Reads "#RRGGBB" or the name of a colour in any letter case. Black for anything else.
ZELOBJECTSDB_EXPORT TColor HTML2Color(QStringView value);

}  // namespace orv
