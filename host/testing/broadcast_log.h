// Records the host's broadcasts for as long as the object exists.
#pragma once

#include <QCoreApplication>
#include <map>

#include "packages/framework/messages/listeners.h"

namespace orv {

class TBroadcastLog : public QObject {
 public:
  TBroadcastLog() { TzelMessagesListeners::OfHost().RegisterMessagesListener(nullptr, *this); }

  // Returns the values of all broadcasts with this number so far, including posted ones.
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
