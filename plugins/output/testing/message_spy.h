// A window that passes each host message to the test.
#pragma once

#include <functional>

#include "packages/framework/messages/host_message.h"

namespace orv::testing {

class TMessageSpy : public QObject {
 public:
  int Count(TMessageNumber number) const { return static_cast<int>(Numbers.count(number)); }

  QList<TMessageNumber> Numbers;
  std::function<void(const THostMessage&)> OnMessage;

  // The test can also install this window as an event filter, to receive another window's messages.
  bool eventFilter(QObject*, QEvent* event) override {
    customEvent(event);
    return false;
  }

 protected:
  void customEvent(QEvent* event) override {
    const THostMessage* const message = THostMessage::From(event);
    if (!message) return;
    Numbers += message->Number();
    if (OnMessage) OnMessage(*message);
  }
};

}  // namespace orv::testing
