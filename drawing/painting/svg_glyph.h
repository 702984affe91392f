// The icons inside controls, which are SVG resources.
#pragma once

#include <QPixmap>

namespace orv {

inline constexpr int kGlyphSide = 16;

// Renders an icon for a screen with that device pixel ratio and caches it. Returns a null pixmap
// for an unknown resource.
QPixmap SvgGlyph(const QString& resource, double pixelRatio);

}  // namespace orv
