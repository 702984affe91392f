// A guard that restores the painter's whole state (pen, brush, clip, transformation) when it is
// destroyed.
#pragma once

#include <QPainter>

#include "drawing/changes/batch.h"

namespace orv {

using TPainterState = THold<QPainter, &QPainter::save, &QPainter::restore>;

}  // namespace orv
