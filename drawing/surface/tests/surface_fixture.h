// A surface without a border, so that window positions equal client coordinates.
#pragma once

#include <QTest>

#include "drawing/surface/surface.h"
#include "drawing/testing/compare_geometry.h"
#include "drawing/testing/sample_shapes.h"

namespace orv {

template <typename Surface = TZWDeSurface>
class SurfaceFixture : public ::testing::Test {
 protected:
  SurfaceFixture() {
    Window.BorderProps().SetBorder(TZWDeBorder::zwdcbNone);
    Window.resize(600, 500);
    Window.show();
  }

  // Adds a layer whose shapes keep their own pens and brushes.
  TZWDeLayer& AddLayer() {
    TZWDeLayer& layer = *Window.Add(MakeShape<TZWDeLayer>());
    layer.SkipDefaultProperty();
    return layer;
  }
  TPoint PageCorner() const {
    const TRectF page = Window.LayerBounds().Page;
    return {static_cast<int>(page.Left), static_cast<int>(page.Top)};
  }
  QImage Shot() { return Window.grab().toImage(); }

  Surface Window;
};

}  // namespace orv
