// Reads the lines of a DWG file of version AC1015 (2000 to 2002), if ogr2ogr is installed.
#pragma once

#include "drawing/pictures/formats/vector_graphic.h"

namespace orv {

// Throws EInvalidGraphic; where saving as DXF would help, an EUnsupportedGraphic that says so.
TVectorImage ReadDwg(const QByteArray& file);

}  // namespace orv
