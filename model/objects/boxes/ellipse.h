// The ellipse that fills a frame, and the circle, whose frame stays square.
#pragma once

#include "model/objects/boxes/rectangle.h"

namespace orv {

class ZELOBJECTSDB_EXPORT TzelCustomEllipse : public TzelCustomRectangle {
 public:
  bool PointOnShape(TPointF p, float fuzz, bool editing) const override;
  bool IsOnLine(TPointF) const override { return false; }
  // A white brush fills nothing, as on the printers that draw ellipses themselves.
  void Paint(QPainter& canvas, double x, double y, double zoom, int rotation,
             const TzelDeviceCapsInfo* device) override;

 protected:
  QPainterPath SelectionPath(const TRect& r) const override { return EllipsePath(r); }
};

class ZELOBJECTSDB_EXPORT TzelEllipse : public TzelCustomEllipse {
 public:
  static const TZWDeShapeClass kClass;

  TzelEllipse();
  const TPropertyTable& Published() const override;

 protected:
  ~TzelEllipse() override = default;
};

class ZELOBJECTSDB_EXPORT TzelCircle : public TzelCustomEllipse {
 public:
  static const TZWDeShapeClass kClass;

  TzelCircle();

  void ArrangeBoundsRect(TRectF& r) const override;
  // Makes both sides as long as the changed one, or as the longer one if both change. A negative
  // length leaves its side unchanged.
  void Resize(float width, float height) override;
  const TPropertyTable& Published() const override;

 protected:
  ~TzelCircle() override = default;
  TRectF DraggedBox(const TRectF& r, int index, TPointF move) const override;
};

}  // namespace orv
