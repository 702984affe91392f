// Calls a function soon after the event loop has run out of work: once for a burst of events, and
// not at all while nothing happens.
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
