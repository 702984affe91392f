// Makes a shape class a box. Each of its points has a fixed place on the box (see box_points.h), so
// moving one also moves others.
#pragma once

#include "drawing/geometry/lines.h"
#include "drawing/shapes/shape.h"
#include "drawing/shapes/shape_guards.h"
#include "model/objects/outlines/box_points.h"
#include "model/objects/outlines/filled_shape.h"
#include "model/objects/outlines/selection.h"

namespace orv {

template <typename Base>
class TBoxShape : public TFilledShape<Base> {
 public:
  using PointPtr = TZWDeShape::PointPtr;

  // Whether the middles of the edges have handles. A new box has them although this is false.
  bool ExtraHandles() const { return FExtraHandles; }
  void SetExtraHandles(bool value) {
    if (std::exchange(FExtraHandles, value) != value) UpdateExtraHandles();
  }

  using Base::Add;
  TZWDePoint* Add(PointPtr) override { return nullptr; }
  TZWDePoint* Insert(int, PointPtr) override { return nullptr; }
  PointPtr Extract(TZWDePoint*) override { return nullptr; }
  void Clear() override {}

  TRectF GetDefaultBounds() const override { return {0, 0, 100, 50}; }

  // A negative length is treated like 0.
  void Resize(float width, float height) override {
    const TRectF r = this->GetBounds();
    width = std::max(width, 0.0f);
    height = std::max(height, 0.0f);
    if (this->InPointUpdate() || (width == r.Width() && height == r.Height())) return;
    this->NotifyChanging();
    const TShapeAction action(*this, TZWDeAction::zwacSizing);
    SetBox({r.Left, r.Top, r.Left + width, r.Top + height});
  }

  bool PointOnShape(TPointF p, float fuzz, bool /*editing*/) const override {
    const TRectF r = this->GetBounds();
    fuzz = std::max(fuzz, 0.0f);
    if (!box::Contains(r.Grown(fuzz), this->Rotation(), p)) return false;
    return !this->IsHollow() || !box::Contains(r.Grown(-fuzz), this->Rotation(), p);
  }

  bool InRect(const TRectF& r) const override {
    return Base::InRect(r) ||
           TZWDeUtils::DoLineIntersectRect(this->GetPointValue(0), this->GetPointValue(3), r);
  }

  void DrawSelection(QPainter& canvas, double x, double y, const TZWDeDragPoint& drag,
                     const TZWDeSelectionData& data, double zoom) override {
    const TSelectionPainter selection(canvas, {x, y, zoom}, drag, data);
    this->SetRotationMatrix(canvas, this->Rotation(), x, y, zoom);
    const bool isDragged = drag.PointType == TZWDePointType::zwptPoint && drag.PartIndex >= 0;
    const TRectF r = this->GetBounds();
    selection.Figure(isDragged ? DraggedBox(r, drag.PartIndex, drag.Offset) : r,
                     [this](const TRect& dots) { return SelectionPath(dots); });
    selection.PointHandles(*this);
  }

 protected:
  TBoxShape() { box::SetPointCount(*this, box::kPointCount); }

  void UpdateExtraHandles() {
    box::SetPointCount(*this, FExtraHandles ? box::kPointCount : box::kCornerCount);
  }
  // Sets the box exactly, without recording an action.
  void SetBox(const TRectF& r) { box::PlacePoints(*this, r); }

  // The box that results when one of its points is moved.
  virtual TRectF DraggedBox(const TRectF& r, int index, TPointF move) const {
    return box::Dragged(r, index, move).Normalized();
  }
  // The outline that the selection shows. Its pen runs along the last pixels inside the box.
  virtual QPainterPath SelectionPath(const TRect& r) const {
    return RectanglePath({r.Left, r.Top, r.Right - 1, r.Bottom - 1});
  }

  void PointChanged(TZWDePoint& point) override {
    if (this->InPointUpdate()) return;
    const int index = point.Index();
    const TRectF before = box::BeforeMoveOf(*this, index);
    // If the box is rotated, the point was moved to the mouse position on the page, which is not
    // valid in the coordinates of the box.
    const TPointF move = this->Rotation() == 0
                             ? point.GetValue() - box::PointOf(before, index)
                             : TZWDeUtils::TurnedIntoShape({point.dx, point.dy}, this->Rotation());
    SetBox(DraggedBox(before, index, move));
  }

 private:
  bool FExtraHandles = false;
};

}  // namespace orv
