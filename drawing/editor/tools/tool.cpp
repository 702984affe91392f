#include "drawing/editor/tools/tool.h"

#include "drawing/geometry/convert.h"
#include "drawing/painting/painter_state.h"

namespace orv {

TZWDeToolBase::TZWDeToolBase(TToolOwner* owner) {
  if (owner) owner->SetCurrentTool(this);
}

TZWDeToolBase::~TZWDeToolBase() {
  if (FOwner) FOwner->SetCurrentTool(nullptr);
}

void TZWDeToolBase::SetOwner(TToolOwner* owner) {
  FOwner = owner;
  if (owner) Clear();
  Changed();
}

TPointF TZWDeToolBase::GetPoint(int index) const {
  return HasPoint(index) ? FPoints[static_cast<size_t>(index)] : TPointF();
}

void TZWDeToolBase::SetPoint(int index, TPointF p) {
  if (HasPoint(index) && std::exchange(FPoints[static_cast<size_t>(index)], p) != p) Changed();
}

void TZWDeToolBase::Add(TPointF p) {
  FPoints.push_back(p);
  Changed();
}

void TZWDeToolBase::Delete(int index) {
  if (HasPoint(index)) FPoints.erase(FPoints.begin() + index);
}

void TZWDeToolBase::Assign(const TZWDeToolBase& source) {
  FPoints = source.FPoints;
  Changed();
}

void TZWDeToolBase::EndUpdate() {
  if (FBatch.End() && FChangePending) Changed();
}

void TZWDeToolBase::Changed() {
  FChangePending = FBatch.IsOpen();
  if (!FChangePending) DoChanged();
}

void TZWDeKnifeTool::Add(TPointF p) {
  Count() < 2 ? TZWDeToolBase::Add(p) : SetPoint(1, p);
}

void TZWDeKnifeTool::Paint(QPainter& canvas, double x, double y, const TZWDeToolPaintData& data,
                           double zoom) {
  QPolygon line;
  for (const TPointF p : Points())
    line << TZWDeUtils::Point({x + zoom * p.x, y + zoom * p.y}).ToQt();
  const TPainterState state(canvas);
  canvas.setPen(ThinPen(data.LineColor, data.LineStyle));
  canvas.setCompositionMode(ToQt(data.LineMode));
  canvas.drawPolyline(line);
}

}  // namespace orv
