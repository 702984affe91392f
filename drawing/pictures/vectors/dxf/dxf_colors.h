// The colours of DXF, as they look on paper: white, which is meant for a black screen, is black.
#pragma once

#include <QColor>

#include "drawing/pictures/vectors/dxf/dxf_file.h"

namespace orv::dxf {

// Of an entity or a layer, which may leave it to its layer or to the insert of its block.
QColor ColorOf(const TRecord& record, QColor ofLayer, QColor ofBlock);

}  // namespace orv::dxf
