// Renders an SVG drawing with librsvg.
#pragma once

#include <QByteArray>
#include <QStringList>

namespace orv {

// `arguments` are those of `orvreader drawing`. Returns the pixels, four bytes each with blue first
// and colours multiplied by alpha; nothing when librsvg cannot read the drawing or is not
// installed.
QByteArray RenderDrawing(const QByteArray& file, const QStringList& arguments);

}  // namespace orv
