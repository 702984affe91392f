#include "drawing/testing/surface_user.h"

#include <QCoreApplication>
#include <QMouseEvent>

#include "drawing/geometry/convert.h"

namespace orv::testing {

void TSurfaceUser::Send(QEvent::Type type, TPointF p, Qt::MouseButton button, Keys keys) {
  if (button != Qt::NoButton) FHeld.setFlag(button, type != QEvent::MouseButtonRelease);
  const QPoint pixel = FSurface.ClientToWindow(TZWDeUtils::Point(FSurface.PageToClient(p))).ToQt();
  QMouseEvent event(type, pixel, FSurface.mapToGlobal(pixel), button, FHeld, keys);
  QCoreApplication::sendEvent(&FSurface, &event);
}

void TSurfaceUser::Press(TPointF p, Keys keys, Qt::MouseButton button) {
  MoveTo(p, keys);
  Send(QEvent::MouseButtonPress, p, button, keys);
}

void TSurfaceUser::Release(TPointF p, Keys keys, Qt::MouseButton button) {
  MoveTo(p, keys);
  Send(QEvent::MouseButtonRelease, p, button, keys);
}

void TSurfaceUser::Click(TPointF p, Keys keys, Qt::MouseButton button) {
  Press(p, keys, button);
  Release(p, keys, button);
}

void TSurfaceUser::DoubleClick(TPointF p) {
  Click(p);
  Send(QEvent::MouseButtonDblClick, p, Qt::LeftButton, {});
  Release(p);
}

void TSurfaceUser::Drag(TPointF from, TPointF to, Keys keys) {
  Press(from, keys);
  Release(to, keys);
}

void TSurfaceUser::Type(Qt::Key key, Keys keys) {
  QKeyEvent event(QEvent::KeyPress, key, keys);
  QCoreApplication::sendEvent(&FSurface, &event);
}

}  // namespace orv::testing
