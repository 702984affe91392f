// Draws what Qt's renderer leaves out of SVG drawings: clip paths, masks, patterns, markers,
// filters. The library that can do it runs in a process of its own, since small drawings can end
// the program or keep it busy for ever.
#pragma once

#include <QByteArray>
#include <functional>

class QPainter;

namespace orv {

// Draws from (0, 0) to the size, in the device's own dots. Null when the library cannot read the
// drawing. Throws EInvalidGraphic when that takes too much time or memory, and EUnsupportedGraphic
// when the program that does it is missing.
std::function<void(QPainter&)> SvgEffectsPainter(const QByteArray& file, QSizeF size);

}  // namespace orv
