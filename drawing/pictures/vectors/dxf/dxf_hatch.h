// Hatches: areas that are filled, or covered with families of parallel lines.
#pragma once

#include "drawing/pictures/vectors/dxf/dxf_file.h"
#include "drawing/pictures/vectors/lines/line_art.h"

namespace orv::dxf {

// In the coordinates of the hatch and without colour. `art` is only charged with the work.
QList<TMark> HatchMarks(const TRecord& hatch, TLineArt& art);

}  // namespace orv::dxf
