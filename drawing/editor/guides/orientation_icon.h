// The icon in the corner of the rulers: a sheet of paper in portrait or landscape.
#pragma once

#include <QImage>

#include "drawing/editor/settings/edit_options.h"
#include "orvdrawengr_export.h"

namespace orv {

// Draws the icon as a square of `side` pixels on a transparent background.
ORVDRAWENGR_EXPORT QImage OrientationIcon(TZWDeEditorOrient orientation, int side);

}  // namespace orv
