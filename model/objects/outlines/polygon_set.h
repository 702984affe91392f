// A base class for packs that draw the polygons among their children as a single figure, with the
// pack's pen and brush.
#pragma once

#include "drawing/containers/package.h"
#include "drawing/shapes/shape_guards.h"
#include "model/objects/outlines/ink.h"
#include "model/objects/outlines/placement.h"

namespace orv {

template <typename Base, typename Polygon>
class TPolygonSet : public Base {
 public:
  // Whether the figure is filled, with holes where its polygons overlap. Changes are not recorded
  // for undo.
  bool Combined() const { return FCombined; }
  void SetCombined(bool value) {
    if (std::exchange(FCombined, value) != value) this->Changed();
  }

  // Moves all children in one action of the figure.
  void MoveBy(float x, float y) override {
    if (this->ItemCount() == 0) return;
    const TShapeAction action(*this, TZWDeAction::zwacSizing);
    const TNotifyLock lock(*this);
    Base::MoveBy(x, y);
  }
  // A negative length means that this side does not change.
  void Resize(float width, float height) override {
    if (this->ItemCount() == 0) return;
    const TRectF r = this->GetBounds();
    const TShapeAction action(*this, TZWDeAction::zwacSizing);
    const TNotifyLock lock(*this);
    Base::Resize(width < 0 ? r.Width() : width, height < 0 ? r.Height() : height);
  }

  void PaintIn(QPainter& canvas, double x, double y, double zoom, const TRectF& r) override {
    TZWDeShapeBase::PaintIn(canvas, x, y, zoom, r);
  }

 protected:
  TPolygonSet() {
    using enum TZWDeShapeStyle;
    this->StoreShapeStyle(this->ShapeStyle() +
                          TZWDeShapeStyles{zwssUsesBrush, zwssUsesPen, zwssUsesFont});
  }

  // Children that are no polygons paint themselves.
  void PaintFigure(QPainter& canvas, TPlacement place, const TInk& ink, Qt::FillRule fillRule,
                   const TzelDeviceCapsInfo* device) {
    QPainterPath figure;
    figure.setFillRule(fillRule);
    for (const ShapePtr& item : this->Items()) {
      if (dynamic_cast<const Polygon*>(item.get())) {
        figure.addPolygon(place.Dots(item->GetPointArray()));
      } else {
        item->Paint(canvas, place.X, place.Y, place.Zoom, 0, device);
      }
    }
    (FCombined ? ink : ink.PenAlone()).Draw(canvas, figure, device);
  }

 private:
  bool FCombined = true;
};

}  // namespace orv
