// A database connection that does its waiting on a worker thread, so that the program
// keeps painting and the user can cancel. For the user-interface thread.
#pragma once

#include <QThread>
#include <future>

#include "base/scope_guard.h"
#include "model/document/database/connection.h"
#include "zelcorepluginframework_export.h"

namespace orv {

class TzelDBConnection;

class ZELCOREPLUGINFRAMEWORK_EXPORT TBackgroundConnection {
 public:
  // Environment variables in the string are expanded.
  TBackgroundConnection(const QString& connectionString, const TLogin& login, bool loginPrompt,
                        TDatabaseConnection::TMode mode = TDatabaseConnection::TMode::ReadOnly);

  // Calls `work(connection)` on a worker thread, and passes on its result or its exception. When
  // that takes long, a window with a Cancel button shows. Cancel throws ECancelled and leaves
  // `work` to finish unobserved, so it must own everything that it captures. The next call then
  // connects anew.
  template <typename Work>
  auto Run(Work work) {
    using TTask = std::packaged_task<std::invoke_result_t<Work, TDatabaseConnection&>()>;
    const auto task = std::make_shared<TTask>([lent = Lend(), work]() mutable {
      const std::shared_ptr<TDatabaseConnection> connection = std::move(lent);
      connection->MoveToThread(QThread::currentThread());
      const base::ScopeGuard release([&] { connection->MoveToThread(nullptr); });
      return work(*connection);
    });
    auto result = task->get_future();
    Await([task] { (*task)(); },
          [&](auto time) { return result.wait_for(time) == std::future_status::ready; });
    return result.get();
  }

  // Connects, and gives the open database to `owner`, which has the same mode. Throws like Run.
  void OpenFor(TDatabaseConnection& owner);

 private:
  std::shared_ptr<TDatabaseConnection> Lend();
  void Await(std::function<void()> task,
             const std::function<bool(std::chrono::milliseconds)>& endsWithin);
  void StartAnew(QString connectionString, TLogin login);

  const TDatabaseConnection::TMode FMode;
  std::shared_ptr<TDatabaseConnection> FConnection;
};

// Connects a document's connection in that way, if it is closed. Failures go to its ReportError.
// False after one, and after Cancel.
ZELCOREPLUGINFRAMEWORK_EXPORT bool ConnectInBackground(TzelDBConnection& connection);

}  // namespace orv
