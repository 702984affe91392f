#include "common/threads/waiter.h"

#include <QCoreApplication>
#include <QDeadlineTimer>
#include <QThreadPool>

#include "base/scope_guard.h"

namespace orv {

using namespace std::chrono_literals;

namespace {

constexpr auto kUnnoticed = 400ms;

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
  // The window also gives up when the program ends. A change is awaited all the same.
  while (!endsWithin(kUnnoticed) && !showWaitWindow(wait, [&] { return endsWithin(0ms); }))
    if (wait.Cancelled) throw ECancelled(Tr(wait.Cancelled));
}

void AwaitParts(const TWait& wait, const std::function<bool()>& doNext) {
  if (!NeedsWorker()) {
    while (doNext()) continue;
    return;
  }
  bool isWorking = false;
  std::exception_ptr failure;
  const auto endsWithin = [&](std::chrono::milliseconds time) {
    // While a part waits for a window of its own, the window of this wait goes on asking.
    if (isWorking) return false;
    isWorking = true;
    const base::ScopeGuard done([&] { isWorking = false; });
    try {
      for (const QDeadlineTimer end(time); doNext();)
        if (end.hasExpired()) return false;
    } catch (...) {
      failure = std::current_exception();
    }
    return true;
  };
  constexpr auto kBetweenPaints = 100ms;
  const auto goOn = [&] { return endsWithin(kBetweenPaints); };
  while (!endsWithin(kUnnoticed) && !showWaitWindow(wait, goOn))
    if (wait.Cancelled) throw ECancelled(Tr(wait.Cancelled));
  if (failure) std::rethrow_exception(failure);
}

}  // namespace orv
