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
                     // The timer's own event is no reason to fire again.
                     if (!std::exchange(FHasJustFired, false) && !FTimer.isActive()) FTimer.start();
                   });
}

}  // namespace orv
