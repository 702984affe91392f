#include "host/colors/screen_color_picker.h"

#include <QGuiApplication>
#include <QMouseEvent>
#include <QScreen>

namespace orv {

TScreenColorPicker::TScreenColorPicker() {
  setAutoDefault(false);
  connect(
      this, &QPushButton::clicked, this, [this] { SetPicking(true); }, Qt::QueuedConnection);
}

void TScreenColorPicker::SetPicking(bool value) {
  FIsPicking = value;
  setDown(value);
  if (value) {
    grabMouse(Qt::CrossCursor);
    grabKeyboard();
  } else {
    releaseMouse();
    releaseKeyboard();
  }
}

bool TScreenColorPicker::event(QEvent* event) {
  if (!FIsPicking) return QPushButton::event(event);
  switch (event->type()) {
    case QEvent::MouseButtonRelease: {
      const auto* const click = static_cast<QMouseEvent*>(event);
      SetPicking(false);
      if (click->button() == Qt::LeftButton) Pick(click->globalPosition().toPoint());
      return true;
    }
    case QEvent::KeyPress:
      if (static_cast<QKeyEvent*>(event)->key() == Qt::Key_Escape) SetPicking(false);
      return true;
    case QEvent::MouseButtonPress:
    case QEvent::MouseButtonDblClick:
    case QEvent::MouseMove:
    case QEvent::KeyRelease:
      return true;
    default:
      return QPushButton::event(event);
  }
}

void TScreenColorPicker::Pick(QPoint place) {
  QScreen* const screen = QGuiApplication::screenAt(place);
  if (!screen) return;
  place -= screen->geometry().topLeft();
  const QImage pixel = screen->grabWindow(0, place.x(), place.y(), 1, 1).toImage();
  if (!pixel.isNull()) emit Picked(pixel.pixelColor(0, 0));
}

}  // namespace orv
