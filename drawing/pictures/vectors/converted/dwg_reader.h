// Reads the lines of a DWG file of version AC1015 (2000 to 2002), if ogr2ogr is installed. Arcs and
// circles are left out: it reports the ends of arcs in the wrong places.
#pragma once

#include "drawing/pictures/formats/vector_graphic.h"

namespace orv {

// Throws EInvalidGraphic or, when saving the drawing as DXF would help, an EUnsupportedGraphic that
// says so.
TVectorImage ReadDwg(const QByteArray& file);

}  // namespace orv
