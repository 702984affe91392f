// Reads the first page of a plot in HPGL or HPGL/2, also inside a PCL job, through hp2xx.
#pragma once

#include "drawing/pictures/formats/vector_graphic.h"

namespace orv {

// Throws EInvalidGraphic.
TVectorImage ReadHpgl(const QByteArray& file);

}  // namespace orv
