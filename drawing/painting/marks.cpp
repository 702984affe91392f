#include "drawing/painting/marks.h"

#include "drawing/geometry/convert.h"
#include "drawing/painting/outlines.h"
#include "drawing/painting/painter_state.h"

namespace orv {
void DrawPoint(QPainter& canvas, const TRect& r, TColor fill, TColor outline) {
  if (r.IsEmpty() || (fill == clNone && outline == clNone)) return;
  canvas.setCompositionMode(QPainter::CompositionMode_SourceOver);
  canvas.setPen(ThinPen(outline == clNone ? fill : outline));
  canvas.setBrush(fill == clNone ? QBrush() : QBrush(ToQColor(fill)));
  // The line runs along the outermost pixels inside the rectangle.
  canvas.drawEllipse(r.ToQt().adjusted(0, 0, -1, -1));
}

void DrawSelectedBox(QPainter& canvas, TRectF box, double x, double y, double zoom,
                     const TZWDeDragPoint& drag, const TZWDeSelectionData& data) {
  if (drag.PartIndex >= 0 && drag.PartIndex < 4) box.MoveCorner(drag.PartIndex, drag.Offset);
  box.Zoom(zoom);
  const TRect frame =
      TZWDeUtils::Rect(box.Moved(static_cast<float>(x), static_cast<float>(y)).Normalized());
  const TPainterState state(canvas);
  if (data.LineColor != clNone) {
    canvas.setPen(ThinPen(data.LineColor, data.LineStyle));
    canvas.setCompositionMode(ToQt(data.LineMode));
    TZWDeGraphicUtils::Rectangle(canvas, frame, false);
  }
  const int size = data.PointSize;
  const auto corners = frame.RectToArray();
  for (int i = 0; size >= 2 && i < 4; ++i) {
    const TPoint corner = corners[static_cast<size_t>(i)] - TPoint{size / 2, size / 2};
    TColor fill = data.PointInColor;
    TColor outline = data.PointOutColor;
    // While it is dragged, the first corner has another colour than the others.
    if (i == 0 && drag.PartIndex == 0) fill = outline = outline == clNone ? fill : outline;
    DrawPoint(canvas, {corner.x, corner.y, corner.x + size, corner.y + size}, fill, outline);
  }
}

}  // namespace orv
