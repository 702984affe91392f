// Renders an SVG drawing with librsvg.
#pragma once

#include <QByteArray>
#include <QStringList>

namespace orv {

// `arguments` are those of `orvreader drawing`. Returns the pixels with four bytes each, in the
// order blue, green, red, alpha, and with premultiplied alpha. Returns an empty array if librsvg
// cannot read the drawing or is not installed.
QByteArray RenderDrawing(const QByteArray& file, const QStringList& arguments);

}  // namespace orv
