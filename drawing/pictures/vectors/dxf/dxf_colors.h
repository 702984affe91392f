// The colours of DXF, as they look on paper: white, which is meant for a black screen, is black.
#pragma once

#include <QColor>

#include "drawing/pictures/vectors/dxf/dxf_file.h"

namespace orv::dxf {

// The colour of an entity or layer. Its record may refer to the colour of its layer or of the block
// insert that it belongs to.
QColor ColorOf(const TRecord& record, QColor ofLayer, QColor ofBlock);

}  // namespace orv::dxf
