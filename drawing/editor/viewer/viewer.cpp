#include "drawing/editor/viewer/viewer.h"

#include <QMouseEvent>

namespace orv {

bool TZWDeCustomViewer::Track(const QMouseEvent& event) {
  TZWDeShapeBase* const shape = HitTest({event.position().x(), event.position().y()}).Shape;
  return std::exchange(FHotShape, shape) != shape;
}

void TZWDeCustomViewer::TellMove() {
  if (OnShapeMove) OnShapeMove(*this, FHotShape);
}

void TZWDeCustomViewer::mousePressEvent(QMouseEvent* event) {
  TZWDeSurface::mousePressEvent(event);
  const bool hasMoved = Track(*event);
  FDownShape = FHotShape;
  if (OnShapeDown) OnShapeDown(*this, FDownShape);
  if (hasMoved) TellMove();
}

void TZWDeCustomViewer::mouseMoveEvent(QMouseEvent* event) {
  TZWDeSurface::mouseMoveEvent(event);
  // While a button is held on a shape, the event waits for the release.
  if (!Track(*event)) return;
  FMoveIsPending = FDownShape != nullptr;
  if (!FMoveIsPending) TellMove();
}

void TZWDeCustomViewer::mouseReleaseEvent(QMouseEvent* event) {
  TZWDeSurface::mouseReleaseEvent(event);
  if (FDownShape && OnShapeUp) OnShapeUp(*this, *FDownShape);
  const bool hasMoved = Track(*event);
  TZWDeShapeBase* const pressed = std::exchange(FDownShape, nullptr);
  if (pressed && pressed == FHotShape && OnShapeClick) OnShapeClick(*this, *pressed);
  if (std::exchange(FMoveIsPending, false) || hasMoved) TellMove();
}

void TZWDeCustomViewer::DoMouseWheelZoom(int wheelDelta) {
  if (OnMouseWheelZoom) OnMouseWheelZoom(*this, wheelDelta);
}

void TZWDeCustomViewer::ForgetRemoved() {
  if (!Exists(FHotShape)) FHotShape = nullptr;
  if (!Exists(FDownShape)) FDownShape = nullptr;
}

}  // namespace orv
