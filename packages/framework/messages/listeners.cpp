#include "packages/framework/messages/listeners.h"

namespace orv {

TzelMessagesListeners& TzelMessagesListeners::OfHost() {
  static TzelMessagesListeners listeners;
  return listeners;
}

void TzelMessagesListeners::RegisterMessagesListener(const QObject* plugin, QObject& window) {
  std::erase_if(FListeners, [](const auto& listener) { return !listener.Handle; });
  const TzelMessagesListenersParam listener{plugin, &window};
  if (std::ranges::find(FListeners, listener) == FListeners.end())
    FListeners.insert(FListeners.begin(), listener);
}

void TzelMessagesListeners::UnRegisterMessagesListener(const QObject* plugin,
                                                       const QObject& window) {
  std::erase_if(FListeners, [&](const auto& listener) {
    return listener.Plugin == plugin && listener.Handle == &window;
  });
}

void TzelMessagesListeners::PostMessageToListeners(const THostMessage& message) const {
  for (const auto& listener : FListeners) PostMessage(listener.Handle, message);
}

void TzelMessagesListeners::SendMessageToListeners(const THostMessage& message) const {
  // Iterates over a copy, because a listener may add or remove others.
  for (const auto& listener : std::vector(FListeners))
    SendMessage(listener.Handle, std::move(*std::unique_ptr<THostMessage>(message.clone())));
}

}  // namespace orv
