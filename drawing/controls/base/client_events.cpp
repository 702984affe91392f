#include "drawing/controls/base/client_events.h"

#include <QContextMenuEvent>
#include <QDropEvent>
#include <QHelpEvent>
#include <QMouseEvent>
#include <QWheelEvent>

namespace orv {
namespace {

std::unique_ptr<QEvent> CopyOf(const QMouseEvent& e, QPoint origin) {
  auto copy = std::make_unique<QMouseEvent>(e.type(), e.position() - origin, e.scenePosition(),
                                            e.globalPosition(), e.button(), e.buttons(),
                                            e.modifiers(), e.source(), e.pointingDevice());
  copy->setTimestamp(e.timestamp());
  return copy;
}

std::unique_ptr<QEvent> CopyOf(const QWheelEvent& e, QPoint origin) {
  auto copy = std::make_unique<QWheelEvent>(
      e.position() - origin, e.globalPosition(), e.pixelDelta(), e.angleDelta(), e.buttons(),
      e.modifiers(), e.phase(), e.inverted(), e.source(), e.pointingDevice());
  copy->setTimestamp(e.timestamp());
  return copy;
}

template <typename Event>
std::unique_ptr<QEvent> CopyOfDrag(const QDropEvent& e, QPoint origin) {
  auto copy = std::make_unique<Event>((e.position() - origin).toPoint(), e.possibleActions(),
                                      e.mimeData(), e.buttons(), e.modifiers());
  copy->setDropAction(e.dropAction());
  copy->setAccepted(e.isAccepted());
  return copy;
}

}  // namespace

std::unique_ptr<QEvent> InClientCoordinates(const QEvent& event, QPoint origin) {
  switch (event.type()) {
    case QEvent::MouseButtonPress:
    case QEvent::MouseButtonRelease:
    case QEvent::MouseButtonDblClick:
    case QEvent::MouseMove:
      return CopyOf(static_cast<const QMouseEvent&>(event), origin);
    case QEvent::Wheel:
      return CopyOf(static_cast<const QWheelEvent&>(event), origin);
    case QEvent::ContextMenu: {
      const auto& menu = static_cast<const QContextMenuEvent&>(event);
      return std::make_unique<QContextMenuEvent>(menu.reason(), menu.pos() - origin,
                                                 menu.globalPos(), menu.modifiers());
    }
    case QEvent::ToolTip:
    case QEvent::WhatsThis: {
      const auto& help = static_cast<const QHelpEvent&>(event);
      return std::make_unique<QHelpEvent>(help.type(), help.pos() - origin, help.globalPos());
    }
    case QEvent::DragEnter:
      return CopyOfDrag<QDragEnterEvent>(static_cast<const QDropEvent&>(event), origin);
    case QEvent::DragMove:
      return CopyOfDrag<QDragMoveEvent>(static_cast<const QDropEvent&>(event), origin);
    case QEvent::Drop:
      return CopyOfDrag<QDropEvent>(static_cast<const QDropEvent&>(event), origin);
    default:
      return nullptr;
  }
}

void TakeAnswer(QEvent& event, const QEvent& copy) {
  event.setAccepted(copy.isAccepted());
  if (event.type() == QEvent::DragEnter || event.type() == QEvent::DragMove ||
      event.type() == QEvent::Drop)
    static_cast<QDropEvent&>(event).setDropAction(
        static_cast<const QDropEvent&>(copy).dropAction());
}

}  // namespace orv
