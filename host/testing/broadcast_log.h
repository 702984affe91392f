// Listens to the host's broadcasts for as long as it lives.
#pragma once

#include <QCoreApplication>
#include <map>

#include "packages/framework/messages/listeners.h"

namespace orv {

class TBroadcastLog : public QObject {
 public:
  TBroadcastLog() { TzelMessagesListeners::OfHost().RegisterMessagesListener(nullptr, *this); }

  // The values of all broadcasts with that number so far, posted ones too.
  std::vector<int> Values(TMessageNumber number) const {
    QCoreApplication::sendPostedEvents();
    return FValues[number];
  }

 private:
  void customEvent(QEvent* event) override {
    if (const THostMessage* const message = THostMessage::From(event))
      FValues[message->Number()].push_back(message->Value());
  }

  mutable std::map<TMessageNumber, std::vector<int>> FValues;
};

}  // namespace orv
