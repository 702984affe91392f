// Creates the sample for the benchmarks: a layer of 10,000 rectangles, ellipses and lines.
#pragma once

#include <random>

#include "drawing/containers/layer.h"
#include "drawing/testing/sample_shapes.h"

namespace orv {

inline constexpr int kShapes = 10'000;
inline constexpr float kPage = 2000;

inline void Fill(TZWDeLayer& layer, int shapes = kShapes) {
  std::mt19937 random(1);
  std::uniform_real_distribution<float> place(0, kPage);
  for (int i = 0; i < shapes; ++i) {
    const TRectF r = TRectF(0, 0, 20, 15).Moved(place(random), place(random));
    ShapePtr shape;
    if (i % 3 == 0) {
      shape = MakeShape<testing::TSampleBox>(r);
    } else if (i % 3 == 1) {
      shape = MakeShape<testing::TSampleEllipse>(r);
    } else {
      const TPointF points[] = {r.TopLeft(), r.Center(), {r.Right, r.Top}, r.BottomRight()};
      shape = MakeShape<testing::TSampleLine>(points);
    }
    shape->SetName(QStringLiteral("Shape %1").arg(i));
    layer.Add(std::move(shape));
  }
}

}  // namespace orv
