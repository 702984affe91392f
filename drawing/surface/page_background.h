// Draws the background of a page, which is below its layers: the colour or checkers, and the grid.
// Positions are pixels of the zoomed page, relative to its corner.
#pragma once

#include "drawing/geometry/rects.h"
#include "drawing/surface/settings/grid_properties.h"
#include "drawing/surface/settings/layer_properties.h"

class QPainter;

namespace orv {

struct TPageBackground {
  const TZWDeLayerProperties& Page;
  const TZWDeGridProperties& Grid;
  TColor SurfaceColor;
  double Zoom;
  TRect Bounds;  // the whole page

  // These functions only draw the part within `area`.
  void DrawColors(QPainter& painter, const TRect& area) const;
  void DrawGrid(QPainter& painter, const TRect& area) const;

 private:
  TColor Color() const;
  void DrawCheckers(QPainter& painter, const TRect& area) const;
  void DrawDots(QPainter& painter, const TRect& area, double stepX, double stepY) const;
  void DrawLines(QPainter& painter, const TRect& area, double stepX, double stepY) const;
};

}  // namespace orv
