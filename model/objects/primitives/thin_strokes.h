// Strokes of small letters that are thinner than a dot. A fill without smoothing inks only dots
// whose middle lies inside, and would break these strokes.
#pragma once

#include <QPainterPath>
#include <QTransform>

namespace orv {

// Adds the dots that the fill would miss to a path without curves, so that each stroke is at least
// one dot wide. The transform leads from the path to the device's dots.
void AddMissedDots(QPainterPath& path, const QTransform& toDots);

}  // namespace orv
