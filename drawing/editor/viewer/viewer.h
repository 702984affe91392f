// A surface that only shows its drawing, and tells which shape lies under the mouse.
#pragma once

#include "drawing/surface/surface.h"

namespace orv {

class ORVDRAWENGR_EXPORT TZWDeCustomViewer : public TZWDeSurface {
 public:
  using TZWDeSurface::TZWDeSurface;

  // The shape under the mouse, and the one on which a button is held. Null for none.
  TZWDeShapeBase* HotShape() const { return FHotShape; }
  TZWDeShapeBase* DownShape() const { return FDownShape; }

  // The shape is null where there is none.
  using PointedEvent = std::function<void(TZWDeSurface& sender, TZWDeShapeBase* shape)>;
  PointedEvent OnShapeDown;
  // The mouse is over another shape. Not while a button is held on one.
  PointedEvent OnShapeMove;
  // With the shape that was pressed, wherever the button is released.
  ShapeEvent OnShapeUp;
  // Pressed and released on the same shape.
  ShapeEvent OnShapeClick;
  // The handler decides whether to zoom. A notch of the wheel is 120.
  std::function<void(TZWDeSurface& sender, int wheelDelta)> OnMouseWheelZoom;

 protected:
  void mousePressEvent(QMouseEvent* event) override;
  void mouseMoveEvent(QMouseEvent* event) override;
  void mouseReleaseEvent(QMouseEvent* event) override;
  void DoMouseWheelZoom(int wheelDelta) override;
  void DoShapeRemoved(TZWDeShapeBase&) override { ForgetRemoved(); }
  void DoLayerRemoved(TZWDeLayer&) override { ForgetRemoved(); }

 private:
  // Whether the hot shape is another one now.
  bool Track(const QMouseEvent& event);
  void TellMove();
  void ForgetRemoved();

  TZWDeShapeBase* FHotShape = nullptr;
  TZWDeShapeBase* FDownShape = nullptr;
  bool FMoveIsPending = false;
};

using TZWDeViewer = TZWDeCustomViewer;

}  // namespace orv
