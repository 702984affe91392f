#include "common/threads/waiter.h"

#include <QCoreApplication>
#include <QThreadPool>

namespace orv {

using namespace std::chrono_literals;

namespace {

TWaitWindow showWaitWindow = nullptr;

}  // namespace

void SetWaitWindow(TWaitWindow show) {
  showWaitWindow = show;
}

bool NeedsWorker() {
  return showWaitWindow && qApp && QThread::currentThread() == qApp->thread();
}

QThreadPool& WaitingThreads() {
  // Never destroyed, since that would wait for threads that a dead network drive holds.
  static QThreadPool* const threads = [] {
    auto* const pool = new QThreadPool;
    // They sleep more than they work, and must not keep others from starting.
    pool->setMaxThreadCount(INT_MAX);
    return pool;
  }();
  return *threads;
}

void AwaitTask(const TWait& wait, std::function<void()> task,
               const std::function<bool(std::chrono::milliseconds)>& endsWithin) {
  if (!NeedsWorker()) return task();
  WaitingThreads().start(std::move(task));
  constexpr auto kUnnoticed = 400ms;
  // The window also gives up when the program ends. A change is awaited all the same.
  while (!endsWithin(kUnnoticed) && !showWaitWindow(wait, [&] { return endsWithin(0ms); }))
    if (wait.Cancelled) throw ECancelled(Tr(wait.Cancelled));
}

}  // namespace orv
