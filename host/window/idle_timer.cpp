#include "host/window/idle_timer.h"

#include <QAbstractEventDispatcher>

namespace orv {

TIdleTimer::TIdleTimer(std::function<void()> onIdle) {
  FTimer.setSingleShot(true);
  FTimer.setInterval(50);
  FTimer.callOnTimeout([this, onIdle] {
    onIdle();
    FHasJustFired = true;
  });
  QObject::connect(QAbstractEventDispatcher::instance(), &QAbstractEventDispatcher::awake, &FTimer,
                   [this] {
                     // The event of the timer itself must not start the timer again.
                     if (!std::exchange(FHasJustFired, false) && !FTimer.isActive()) FTimer.start();
                   });
}

}  // namespace orv
