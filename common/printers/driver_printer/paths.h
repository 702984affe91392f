// Qt's paths and pens in the graphics engine's terms.
#pragma once

#include <QPainterPath>
#include <QPen>
#include <QTransform>

#include "platform/graphics/device_context.h"

namespace orv {

// Returns the nearest dot that the engine supports. NaN becomes 0.
platform::POINTL ToDot(QPointF point);

// Converts a path. If it consists of upright rectangles, they are rounded to whole dots in a form
// that drivers recognise.
platform::FilledPath ToFilledPath(const QPainterPath& path, const QTransform& transform);

struct StrokedPath {
  platform::PATHOBJ Path;
  platform::Pen Pen;  // does not contain the ink
};

// Converts an outline. All pens become geometric ones, because drivers never replace these.
// Horizontal and vertical lines are rounded to whole dots, so that all lines of a pen have the same
// width.
StrokedPath ToStrokedPath(const QPainterPath& path, const QPen& pen, const QTransform& transform);

}  // namespace orv
