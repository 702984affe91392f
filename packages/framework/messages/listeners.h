// The windows that are registered for the messages of the host or of a plug-in. A deleted window
// leaves the list by itself.
#pragma once

#include <vector>

#include "packages/framework/messages/host_message.h"

namespace orv {

class ZELCOREPLUGINFRAMEWORK_EXPORT TzelMessagesListeners {
 public:
  // The windows that receive the broadcasts of the host.
  static TzelMessagesListeners& OfHost();

  // Registers a window once for each plug-in. `plugin` only distinguishes the registrations of the
  // same window.
  void RegisterMessagesListener(const QObject* plugin, QObject& window);
  void UnRegisterMessagesListener(const QObject* plugin, const QObject& window);

  // Windows receive the message in reverse order of their registration.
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
