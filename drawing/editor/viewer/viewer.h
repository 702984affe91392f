// A read-only surface that reports which shape lies under the mouse.
#pragma once

#include "drawing/surface/surface.h"

namespace orv {

class ORVDRAWENGR_EXPORT TZWDeCustomViewer : public TZWDeSurface {
 public:
  using TZWDeSurface::TZWDeSurface;

  // The shape under the mouse, and the shape on which a mouse button is held. Null for none.
  TZWDeShapeBase* HotShape() const { return FHotShape; }
  TZWDeShapeBase* DownShape() const { return FDownShape; }

  // `shape` is null when there is none at the position of the mouse.
  using PointedEvent = std::function<void(TZWDeSurface& sender, TZWDeShapeBase* shape)>;
  PointedEvent OnShapeDown;
  // Fired when the mouse moves to another shape. While a button is held on a shape, this waits for
  // the release.
  PointedEvent OnShapeMove;
  // Fired with the shape that was pressed, wherever the button is released.
  ShapeEvent OnShapeUp;
  // Fired when the button is pressed and released on the same shape.
  ShapeEvent OnShapeClick;
  // Fired when the wheel is turned with Ctrl held; the handler does the zooming. One notch is 120.
  std::function<void(TZWDeSurface& sender, int wheelDelta)> OnMouseWheelZoom;

 protected:
  void mousePressEvent(QMouseEvent* event) override;
  void mouseMoveEvent(QMouseEvent* event) override;
  void mouseReleaseEvent(QMouseEvent* event) override;
  void DoMouseWheelZoom(int wheelDelta) override;
  void DoShapeRemoved(TZWDeShapeBase&) override { ForgetRemoved(); }
  void DoLayerRemoved(TZWDeLayer&) override { ForgetRemoved(); }

 private:
  // Updates the hot shape. Returns whether it has changed.
  bool Track(const QMouseEvent& event);
  void TellMove();
  void ForgetRemoved();

  TZWDeShapeBase* FHotShape = nullptr;
  TZWDeShapeBase* FDownShape = nullptr;
  bool FMoveIsPending = false;
};

using TZWDeViewer = TZWDeCustomViewer;

}  // namespace orv
