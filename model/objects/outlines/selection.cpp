#include "model/objects/outlines/selection.h"

#include "drawing/painting/marks.h"

namespace orv {
namespace {

TColor FirstOf(TColor color, TColor otherwise) {
  return color == clNone ? otherwise : color;
}

TColor PointOutline(const TZWDeSelectionData& data) {
  return FirstOf(data.PointOutColor, data.PointInColor);
}

}  // namespace

TSelectionPainter::TSelectionPainter(QPainter& canvas, TPlacement place, const TZWDeDragPoint& drag,
                                     const TZWDeSelectionData& data)
    : FCanvas(canvas),
      FState(canvas),
      FPlace(place),
      FDrag(drag),
      FData(data),
      FInk{ThinPen(data.LineColor, data.LineStyle), {}, data.LineMode} {}

TPointF TSelectionPainter::OffsetOf(TZWDePointType type, int index) const {
  return FDrag.PointType == type && FDrag.PartIndex == index ? FDrag.Offset : TPointF();
}

void TSelectionPainter::HighlightHotLine() {
  if (FData.SelectionType != TZWDeSelectionType::zwdsHottrack) return;
  FInk.Pen = ThinPen(FirstOf(FData.LineColor, PointOutline(FData)),
                     FData.LineStyle == TPenStyle::psClear ? TPenStyle::psSolid : FData.LineStyle);
}

void TSelectionPainter::Outline(const QPainterPath& path) const {
  FInk.Draw(FCanvas, path, nullptr);
}

void TSelectionPainter::Line(const QPolygonF& points) const {
  FInk.DrawLine(FCanvas, points, nullptr);
}

void TSelectionPainter::Figure(const TRectF& box,
                               const std::function<QPainterPath(const TRect&)>& pathOf) const {
  const TRect r = FPlace.Box(box.Normalized());
  if (!r.IsEmpty()) return Outline(pathOf(r));
  Line(FPlace.Dots(std::array{box.TopLeft(), box.BottomRight()}));
}

bool TSelectionPainter::ShowsHandles() const {
  return FDrag.PartIndex < 0 && FData.PointSize > 1;
}

void TSelectionPainter::Handle(TPointF p, TColor fill, TColor outline) const {
  const int size = FData.PointSize;
  const QPoint corner = FPlace.Dot(p) - QPoint(size / 2, size / 2);
  DrawPoint(FCanvas, TRect::FromQt({corner, QSize(size, size)}), fill, outline);
}

void TSelectionPainter::PointHandles(const TZWDeShapeBase& shape) const {
  const TColor outline = PointOutline(FData);
  for (int i = 0; ShowsHandles() && i < shape.GetPointCount(); ++i)
    Handle(shape.GetPointValue(i), shape.IsSelected(i) ? outline : FData.PointInColor, outline);
}

void TSelectionPainter::ControlHandle(TPointF p) const {
  if (ShowsHandles()) Handle(p, FData.CtrlInColor, FirstOf(FData.CtrlOutColor, FData.CtrlInColor));
}

void TSelectionPainter::CurveHandle(TPointF point, TPointF handle) const {
  const TColor color = FirstOf(PointOutline(FData), FData.LineColor);
  TInk{.Pen = ThinPen(color), .Brush = {}}.DrawLine(FCanvas, FPlace.Dots(std::array{point, handle}),
                                                    nullptr);
  if (ShowsHandles()) Handle(handle, clNone, color);
}

}  // namespace orv
