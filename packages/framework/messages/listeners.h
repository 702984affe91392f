// The windows that have asked for somebody's messages. One that ends leaves the list by itself.
#pragma once

#include <vector>

#include "packages/framework/messages/host_message.h"

namespace orv {

class ZELCOREPLUGINFRAMEWORK_EXPORT TzelMessagesListeners {
 public:
  // Those of the host's broadcasts.
  static TzelMessagesListeners& OfHost();

  // Each pair is there once. The plug-in only tells two registrations of a window apart.
  void RegisterMessagesListener(const QObject* plugin, QObject& window);
  void UnRegisterMessagesListener(const QObject* plugin, const QObject& window);

  // The last one registered gets it first.
  void PostMessageToListeners(const THostMessage& message) const;
  void SendMessageToListeners(const THostMessage& message) const;

 private:
  struct TzelMessagesListenersParam {
    const QObject* Plugin;
    QPointer<QObject> Handle;

    bool operator==(const TzelMessagesListenersParam&) const = default;
  };

  std::vector<TzelMessagesListenersParam> FListeners;
};

}  // namespace orv
