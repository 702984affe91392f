// Estimates how long Qt needs to paint a drawing, without painting it. A small file can contain a
// drawing that takes hours.
#pragma once

#include <QSizeF>
#include <functional>

class QPainter;

namespace orv {

struct TPaintingTime {
  static constexpr double kMostSeconds = 10;

  // The time with so many dots.
  double SecondsFor(QSizeF dots) const;

  // The time for a drawing whose longer side has 1,000 dots. Only the first seconds are estimated.
  double Seconds = 0;
  // Whether another renderer has to paint the drawing: Qt's has left out the end of a path, or its
  // time cannot be estimated.
  bool NeedsOtherRenderer = false;
};

// `paint` must paint the drawing from (0, 0) to `size`.
TPaintingTime EstimatePainting(QSizeF size, const std::function<void(QPainter&)>& paint);

}  // namespace orv
