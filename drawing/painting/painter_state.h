// Gives a painter back as it was: its pen, brush, clip, transformation and all the rest.
#pragma once

#include <QPainter>

#include "drawing/changes/batch.h"

namespace orv {

using TPainterState = THold<QPainter, &QPainter::save, &QPainter::restore>;

}  // namespace orv
