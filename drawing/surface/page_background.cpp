#include "drawing/surface/page_background.h"

#include "drawing/geometry/rounding.h"
#include "drawing/painting/painter_state.h"
#include "drawing/painting/pixel_lines.h"

namespace orv {
namespace {

// Calls `visit` for the multiples of a step, from 0 to `length`, whose pixels are between `begin`
// and `end`.
template <typename F>
void ForEachStep(double step, int length, int begin, int end, F visit) {
  const int last = std::min(RoundToEven(length / step), RoundToEven(end / step) + 1);
  for (int i = std::max(RoundToEven(begin / step) - 1, 0); i <= last; ++i) {
    const int position = RoundToEven(i * step);
    if (position >= begin && position < end) visit(i, position);
  }
}

}  // namespace

TColor TPageBackground::Color() const {
  if (Page.Color() == clNone || Page.Transparency() == TZWDeLayerTransparency::zwltFull)
    return SurfaceColor;
  if (Page.Transparency() == TZWDeLayerTransparency::zwltNone) return Page.Color();
  const TColor even = Page.Checkers().ColorEven();
  return even == clNone ? SurfaceColor : even;
}

void TPageBackground::DrawColors(QPainter& painter, const TRect& area) const {
  FillRect(painter, area, Color());
  const TColor odd = Page.Checkers().ColorOdd();
  if (Page.Transparency() == TZWDeLayerTransparency::zwltChecked && odd != clNone && odd != Color())
    DrawCheckers(painter, area);
}

void TPageBackground::DrawCheckers(QPainter& painter, const TRect& area) const {
  // The limit for large cells, which is wider than any window.
  const auto lengthOf = [&](int units) { return std::min(RoundToEven(units * Zoom), 1 << 28); };
  const int width = lengthOf(Page.Checkers().Width());
  const int height = lengthOf(Page.Checkers().Height());
  if (width <= 1 || height <= 1) return;
  for (int row = area.Top / height; row * height < area.Bottom; ++row) {
    int column = area.Left / width;
    // Odd cells are those whose column and row differ in parity.
    column += (column + row) % 2 == 0;
    for (; column * width < area.Right; column += 2) {
      const TRect cell(column * width, row * height, (column + 1) * width, (row + 1) * height);
      FillRect(painter, cell.Intersected(area), Page.Checkers().ColorOdd());
    }
  }
}

void TPageBackground::DrawGrid(QPainter& painter, const TRect& area) const {
  const double stepX = Zoom * Grid.X() * CoordsPixelsPerMMConvertValue;
  const double stepY = Zoom * Grid.Y() * CoordsPixelsPerMMConvertValue;
  // A grid whose lines are closer than this would cover the page, so it is not drawn. When zoomed
  // out, it may be closer.
  const double closest = Zoom < 1 ? 1 : 2;
  if (stepX < closest || stepY < closest) return;
  if (Grid.GridType() == TZWDeGridType::zwgtDot) DrawDots(painter, area, stepX, stepY);
  if (Grid.GridType() == TZWDeGridType::zwgtLine && Grid.Color() != Color())
    DrawLines(painter, area, stepX, stepY);
}

void TPageBackground::DrawDots(QPainter& painter, const TRect& area, double stepX,
                               double stepY) const {
  const TPainterState state(painter);
  // XOR makes the dots visible on every colour.
  painter.setCompositionMode(QPainter::RasterOp_SourceXorDestination);
  ForEachStep(stepY, Bounds.Height(), area.Top, area.Bottom, [&](int, int y) {
    ForEachStep(stepX, Bounds.Width(), area.Left, area.Right, [&](int, int x) {
      FillRect(painter, {x, y, x + 1, y + 1}, Grid.Color());
    });
  });
}

void TPageBackground::DrawLines(QPainter& painter, const TRect& area, double stepX,
                                double stepY) const {
  const auto draw = [&](const TRect& line, TColor color) {
    if (color != clNone) FillRect(painter, line, color);
  };
  const auto vertical = [&](int x, TColor color) {
    draw({x, area.Top, x + 1, area.Bottom}, color);
  };
  const auto horizontal = [&](int y, TColor color) {
    draw({area.Left, y, area.Right, y + 1}, color);
  };
  const bool hasGroups = Grid.GroupColor() != clNone;
  const TColor outline = hasGroups ? Grid.GroupColor() : Grid.Color();
  vertical(0, outline);
  vertical(Bounds.Right - 1, outline);
  horizontal(0, outline);
  horizontal(Bounds.Bottom - 1, outline);

  const auto colorOf = [&](int index) {
    return hasGroups && index % Grid.GroupCount() == 0 ? Grid.GroupColor() : Grid.Color();
  };
  ForEachStep(stepX, Bounds.Width(), area.Left, area.Right,
              [&](int i, int x) { vertical(x, colorOf(i)); });
  ForEachStep(stepY, Bounds.Height(), area.Top, area.Bottom,
              [&](int i, int y) { horizontal(y, colorOf(i)); });
}

}  // namespace orv
