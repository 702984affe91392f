#include "model/document/database/waiter.h"

#include <QCoreApplication>
#include <QThreadPool>

#include "base/scope_guard.h"
#include "common/text/translate.h"

namespace orv {

using namespace std::chrono_literals;

namespace {

TDatabaseWaiter databaseWaiter = nullptr;

}  // namespace

ECancelled::ECancelled() : EDataSetError(Tr("You have stopped waiting for the database.")) {}

void SetDatabaseWaiter(TDatabaseWaiter waiter) {
  databaseWaiter = waiter;
}

bool NeedsWorker() {
  return databaseWaiter && qApp && QThread::currentThread() == qApp->thread();
}

void AwaitTask(std::function<void()> task,
               const std::function<bool(std::chrono::milliseconds)>& endsWithin) {
  QThreadPool& pool = *QThreadPool::globalInstance();
  pool.start([&pool, task = std::move(task)] {
    // The task sleeps more than it works, and should not keep others from starting.
    pool.releaseThread();
    const base::ScopeGuard done([&] { pool.reserveThread(); });
    task();
  });
  constexpr auto kUnnoticed = 400ms;
  if (!endsWithin(kUnnoticed) &&
      !databaseWaiter(N_("Waiting for the database..."), [&] { return endsWithin(0ms); }))
    throw ECancelled();
}

}  // namespace orv
