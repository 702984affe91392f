// Simulates a user who works on a surface with mouse and keyboard. Points are in internal units
// from the corner of the page, whatever the zoom and the scroll position.
#pragma once

#include <QEvent>

#include "drawing/surface/surface.h"

namespace orv::testing {

class TSurfaceUser {
 public:
  using Keys = Qt::KeyboardModifiers;
  explicit TSurfaceUser(TZWDeSurface& surface) : FSurface(surface) {}

  void MoveTo(TPointF p, Keys keys = {}) { Send(QEvent::MouseMove, p, Qt::NoButton, keys); }
  void Press(TPointF p, Keys keys = {}, Qt::MouseButton button = Qt::LeftButton);
  void Release(TPointF p, Keys keys = {}, Qt::MouseButton button = Qt::LeftButton);
  void Click(TPointF p, Keys keys = {}, Qt::MouseButton button = Qt::LeftButton);
  void DoubleClick(TPointF p);
  void Drag(TPointF from, TPointF to, Keys keys = {});
  void Type(Qt::Key key, Keys keys = {});

 private:
  void Send(QEvent::Type type, TPointF p, Qt::MouseButton button, Keys keys);

  TZWDeSurface& FSurface;
  Qt::MouseButtons FHeld;
};

}  // namespace orv::testing
