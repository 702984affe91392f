// Qt's paths and pens in the graphics engine's terms.
#pragma once

#include <QPainterPath>
#include <QPen>
#include <QTransform>

#include "platform/graphics/device_context.h"

namespace orv {

// The nearest dot that the engine can address. NaN gives 0.
platform::POINTL ToDot(QPointF point);

// A path of upright rectangles gets whole dots, in the form in which drivers recognise them.
platform::FilledPath ToFilledPath(const QPainterPath& path, const QTransform& transform);

struct StrokedPath {
  platform::PATHOBJ Path;
  platform::Pen Pen;  // without its ink
};

// Every pen becomes a geometric one, because drivers never substitute others. Upright lines get
// whole dots, so that those of one pen are equally wide everywhere.
StrokedPath ToStrokedPath(const QPainterPath& path, const QPen& pen, const QTransform& transform);

}  // namespace orv
