// The sheet in the corner of the rulers, upright or on its side.
#pragma once

#include <QImage>

#include "drawing/editor/settings/edit_options.h"
#include "orvdrawengr_export.h"

namespace orv {

// A square with that many pixels to a side, on a transparent ground.
ORVDRAWENGR_EXPORT QImage OrientationIcon(TZWDeEditorOrient orientation, int side);

}  // namespace orv
