// Reads a DXF drawing as seen from above: its model space, or its paper space if the model is
// empty. Line weights are not shown.
#pragma once

#include "drawing/pictures/formats/vector_graphic.h"

namespace orv {

// Throws EInvalidGraphic.
TVectorImage ReadDxf(const QByteArray& file);

}  // namespace orv
