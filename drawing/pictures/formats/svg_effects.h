// Draws what Qt's renderer leaves out of SVG drawings: clip paths, masks, patterns, markers,
// filters.
#pragma once

#include <QByteArray>
#include <functional>

class QPainter;

namespace orv {

// Whether a drawing has some of these. One that is compressed may have.
bool HasSvgEffects(const QByteArray& file);

// Draws from (0, 0) to the size, in the device's own dots. Null when the drawing cannot be read, or
// the library that reads it is not installed.
std::function<void(QPainter&)> SvgEffectsPainter(const QByteArray& file, QSizeF size);

}  // namespace orv
