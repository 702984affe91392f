#include "model/objects/primitives/text_points.h"

namespace orv {

TScaling TScaling::ToSize(const TRectF& box, float width, float height) {
  const auto factor = [](double wanted, double length) {
    return wanted < 0 || length == 0 ? 1 : wanted / length;
  };
  const double factorX = factor(width, box.Width());
  const double factorY = factor(height, box.Height());
  return {factorX, factorY, {box.Left * (1 - factorX), box.Top * (1 - factorY)}};
}

void TTextPoints::Add(TPointF p) {
  FBounds = FPoints.empty() ? TRectF::At(p) : FBounds.United(p);
  FPoints.push_back(p);
}

void TTextPoints::Apply(const TScaling& scaling) {
  if (FPoints.empty()) return;
  for (TPointF& p : FPoints) p = scaling(p);
  FBounds = scaling(FBounds);
}

}  // namespace orv
