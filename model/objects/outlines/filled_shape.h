// Adds to a shape class the painting of its gradient and its picture within an outline.
#pragma once

#include <QPainterPath>

#include "drawing/painting/painter_state.h"
#include "drawing/shapes/shape_base.h"

namespace orv {

template <typename Base>
class TFilledShape : public Base {
 protected:
  bool HasFilling() const { return this->HasGradient() || this->HasPicture(); }
  bool IsHollow() const { return !this->HasBrush() && !HasFilling(); }

  // Paints the gradient and the picture within the outline. Both are stretched over `r`.
  void PaintFilling(QPainter& canvas, const QPainterPath& outline, const TRect& r, double zoom,
                    const TzelDeviceCapsInfo* device, bool greyed) {
    if (r.IsEmpty()) return;
    const TPainterState state(canvas);
    canvas.setClipPath(outline, Qt::IntersectClip);
    if (this->HasGradient()) {
      this->Gradient()->SetInvisible(greyed);
      this->Gradient()->Paint(canvas, r);
    }
    this->DrawPicture(canvas, r, zoom, device, greyed);
  }
};

}  // namespace orv
