#include "common/threads/sleep_msg.h"

#include <QEventLoop>
#include <QSocketNotifier>
#include <QTimer>

namespace orv::TzelUtils {

bool SleepMsg(int milliseconds, const std::vector<TzelSignal*>& signalsToTake) {
  if (milliseconds <= 0) return false;
  QEventLoop loop;
  bool taken = false;
  std::vector<std::unique_ptr<QSocketNotifier>> notifiers;
  for (TzelSignal* const signal : signalsToTake) {
    if (signal->TryTake()) return true;
    notifiers.push_back(
        std::make_unique<QSocketNotifier>(signal->Descriptor(), QSocketNotifier::Read));
    QObject::connect(notifiers.back().get(), &QSocketNotifier::activated, &loop, [&, signal] {
      // Another thread may already have taken the signal. After the first signal, the others are
      // left alone.
      if (taken || !signal->TryTake()) return;
      taken = true;
      loop.quit();
    });
  }
  QTimer::singleShot(milliseconds, Qt::PreciseTimer, &loop, &QEventLoop::quit);
  loop.exec();
  return taken;
}

}  // namespace orv::TzelUtils
