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
  // The pool is never destroyed, since that would wait for threads that are blocked by a dead
  // network drive.
  static QThreadPool* const threads = [] {
    auto* const pool = new QThreadPool;
    // These threads mostly sleep, so their number is not limited. Otherwise they would keep others
    // from starting.
    pool->setMaxThreadCount(INT_MAX);
    return pool;
  }();
  return *threads;
}

void AwaitTask(const TWait& wait, std::function<void()> task,
               const std::function<bool(std::chrono::milliseconds)>& endsWithin) {
  if (!NeedsWorker()) return task();
  WaitingThreads().start(std::move(task));
  // The window also closes when the program ends. A task that cannot be cancelled must still be
  // completed.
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
    // The current part may show its own wait window, whose event loop calls this function again.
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
