#include "drawing/painting/marks.h"

#include "drawing/geometry/convert.h"
#include "drawing/painting/outlines.h"

namespace orv {
namespace {

void MoveCorner(TRectF& box, int corner, TPointF offset) {
  if (corner < 0 || corner > 3) return;
  (corner == 0 || corner == 3 ? box.Left : box.Right) += offset.x;
  (corner < 2 ? box.Top : box.Bottom) += offset.y;
}

}  // namespace

void DrawPoint(QPainter& canvas, const TRect& r, TColor fill, TColor outline) {
  if (r.IsEmpty() || (fill == clNone && outline == clNone)) return;
  canvas.setCompositionMode(QPainter::CompositionMode_SourceOver);
  canvas.setPen(ThinPen(outline == clNone ? fill : outline));
  canvas.setBrush(fill == clNone ? QBrush() : QBrush(ToQColor(fill)));
  // The pen runs along the last pixels inside.
  canvas.drawEllipse(r.ToQt().adjusted(0, 0, -1, -1));
}

void DrawSelectedBox(QPainter& canvas, TRectF box, double x, double y, double zoom,
                     const TZWDeDragPoint& drag, const TZWDeSelectionData& data) {
  MoveCorner(box, drag.PartIndex, drag.Offset);
  box.Zoom(zoom);
  const TRect frame =
      TZWDeUtils::Rect(box.Moved(static_cast<float>(x), static_cast<float>(y)).Normalized());
  canvas.save();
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
    // The first corner stands out while it is dragged.
    if (i == 0 && drag.PartIndex == 0) fill = outline = outline == clNone ? fill : outline;
    DrawPoint(canvas, {corner.x, corner.y, corner.x + size, corner.y + size}, fill, outline);
  }
  canvas.restore();
}

}  // namespace orv
