// Hatches: areas that are filled, or covered with families of parallel lines.
#pragma once

#include "drawing/pictures/vectors/dxf/dxf_file.h"
#include "drawing/pictures/vectors/lines/line_art.h"

namespace orv::dxf {

// Returns the marks in the coordinates of the hatch and without colour. Their computing time counts
// towards the limit of `art`, which is not drawn on.
QList<TMark> HatchMarks(const TRecord& hatch, TLineArt& art);

}  // namespace orv::dxf
