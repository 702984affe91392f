// The small pictures of controls, which are SVG resources.
#pragma once

#include <QPixmap>

namespace orv {

inline constexpr int kGlyphSide = 16;

// Sharp on a screen of that pixel ratio, and rendered only once. Null for an unknown resource.
QPixmap SvgGlyph(const QString& resource, double pixelRatio);

}  // namespace orv
