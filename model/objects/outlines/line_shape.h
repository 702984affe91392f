// TLineShape makes a shape class a line through points that users add, drag and remove.
// TPolygonShape makes such a line a polygon.
#pragma once

#include "drawing/geometry/polygons.h"
#include "model/objects/outlines/filled_shape.h"
#include "model/objects/outlines/point_line.h"

namespace orv {

// The least width and height of a line, so that it can grow again.
inline constexpr float kSmallestLineSize = 0.01f;

template <typename Base>
class TLineShape : public Base {
 public:
  virtual bool GetIsClosed() const { return FIsClosed; }
  // A change of IsClosed is not recorded for undo.
  virtual void SetIsClosed(bool value) {
    if (std::exchange(FIsClosed, value) != value && this->GetPointCount() > 1) this->Changed();
  }
  virtual bool DefaultClosed() const { return false; }
  virtual bool IsClosedStored() const { return true; }

  // Returns the points of the line without repeated ones. A closed line ends with its first point.
  TDPointArray GetPointArray() const override { return line::Outline(*this, GetIsClosed()); }
  TZWShapeType GetShapeType() const override { return TZWShapeType::zwtyPolyPoints; }

  TZWDePoint* ApproxInsert(TPointF p, float fuzz) override {
    const auto segment = line::SegmentNear(GetPointArray(), p, fuzz);
    return segment ? line::InsertOnSegment(*this, *segment, p) : nullptr;
  }
  void Resize(float width, float height) override {
    Base::Resize(std::max(width, kSmallestLineSize), std::max(height, kSmallestLineSize));
  }

  bool PointOnShape(TPointF p, float fuzz, bool /*editing*/) const override {
    return line::IsNear(GetPointArray(), p, fuzz);
  }
  bool InRect(const TRectF& r) const override { return line::Touches(GetPointArray(), r); }

  void DrawSelection(QPainter& canvas, double x, double y, const TZWDeDragPoint& drag,
                     const TZWDeSelectionData& data, double zoom) override {
    TSelectionPainter selection(canvas, {x, y, zoom}, drag, data);
    if (IsHighlightedWhenHot()) selection.HighlightHotLine();
    line::DrawSelection(selection, *this, GetIsClosed());
  }

 protected:
  TLineShape() {
    using enum TZWDeShapeStyle;
    this->SetShapeStyle(this->ShapeStyle() +
                        TZWDeShapeStyles{zwssAcceptsPoint, zwssCanRemovePoint, zwssCanRotate});
  }

  virtual bool IsHighlightedWhenHot() const { return true; }

 private:
  bool FIsClosed = false;
};

template <typename Line>
class TPolygonShape : public TFilledShape<Line> {
 public:
  bool GetIsClosed() const override { return true; }
  bool DefaultClosed() const override { return true; }

  bool PointOnShape(TPointF p, float fuzz, bool /*editing*/) const override {
    const TDPointArray outline = this->GetPointArray();
    return line::IsNear(outline, p, fuzz) ||
           (this->HasBrush() && TZWDeUtils::PtInPolygon(outline, p));
  }

 protected:
  bool IsHighlightedWhenHot() const override { return !this->HasBrush(); }

  void PaintPolygon(QPainter& canvas, TPlacement place, const TInk& ink,
                    const TzelDeviceCapsInfo* device, bool greyed) {
    const QPolygonF dots = place.Dots(this->GetPointArray());
    if (dots.boundingRect().isEmpty()) return ink.DrawLine(canvas, dots, device);
    const QPainterPath outline = PathThrough(dots);
    if (!this->HasFilling()) return ink.Draw(canvas, outline, device);
    ink.BrushAlone().Draw(canvas, outline, device);
    this->PaintFilling(canvas, outline, place.Box(this->GetBounds()), place.Zoom, device, greyed);
    ink.PenAlone().Draw(canvas, outline, device);
  }
};

}  // namespace orv
