#include "packages/framework/messages/host_message.h"

#include <QCoreApplication>

namespace orv {
namespace {

QEvent::Type EventType() {
  static const auto type = static_cast<QEvent::Type>(QEvent::registerEventType());
  return type;
}

}  // namespace

THostMessage::THostMessage(TMessageNumber number, TContent content, int value)
    : QEvent(EventType()), FNumber(number), FContent(std::move(content)), FValue(value) {}

const THostMessage* THostMessage::From(const QEvent* event) {
  return event->type() == EventType() ? static_cast<const THostMessage*>(event) : nullptr;
}

void SendMessage(QObject* window, THostMessage&& message) {
  if (window) QCoreApplication::sendEvent(window, &message);
}

void PostMessage(QObject* window, const THostMessage& message) {
  if (window) QCoreApplication::postEvent(window, message.clone());
}

}  // namespace orv
