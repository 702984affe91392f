// Draws thin strokes of small letters. Without antialiasing, filling a letter only paints dots
// whose middle is inside, which would interrupt strokes that are thinner than a dot.
#pragma once

#include <QPainterPath>
#include <QTransform>

namespace orv {

// Adds the dots that the fill would miss to a path without curves, so that each stroke is at least
// one dot wide. The transform leads from the path to the device's dots.
void AddMissedDots(QPainterPath& path, const QTransform& toDots);

}  // namespace orv
