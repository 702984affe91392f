// Calls a function 50 ms after an event, and only once for all events that arrive in the meantime.
// Without events, the function is not called.
#pragma once

#include <QTimer>
#include <functional>

namespace orv {

class TIdleTimer {
 public:
  explicit TIdleTimer(std::function<void()> onIdle);

 private:
  QTimer FTimer;
  bool FHasJustFired = false;
};

}  // namespace orv
