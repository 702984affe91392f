// Draws SVG drawings with effects that Qt's renderer lacks: clip paths, masks, patterns, markers,
// filters. The library for them runs in a separate process, since even small drawings can make it
// crash or hang.
#pragma once

#include <QByteArray>
#include <QSizeF>
#include <functional>

class QPainter;

namespace orv {

// Returns a function that paints the drawing from (0, 0) to `size` at the device's resolution, or
// null when the library cannot read the drawing. Throws EInvalidGraphic when that takes too much
// time or memory, and EUnsupportedGraphic when the separate program is missing.
std::function<void(QPainter&)> SvgEffectsPainter(const QByteArray& file, QSizeF size);

}  // namespace orv
