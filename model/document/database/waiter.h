// Moves the wait for a database to a worker thread, so that the program keeps painting and the user
// can cancel. Only the user-interface thread needs that, and only in a program that has windows.
#pragma once

#include <chrono>
#include <functional>
#include <future>
#include <memory>

#include "container/datasets/error.h"
#include "zelobjectsdb_export.h"

namespace orv {

// The user has stopped waiting.
class ZELOBJECTSDB_EXPORT ECancelled : public EDataSetError {
 public:
  ECancelled();
};

// Shows the text of that key until `isDone`, which is polled, says so. False when the user cancels
// first.
using TDatabaseWaiter = bool (*)(const char* text, const std::function<bool()>& isDone);
// A program with windows calls it once when it starts.
ZELOBJECTSDB_EXPORT void SetDatabaseWaiter(TDatabaseWaiter waiter);

// Whether the calling thread should leave its waiting to AwaitWorker.
ZELOBJECTSDB_EXPORT bool NeedsWorker();

// For AwaitWorker.
ZELOBJECTSDB_EXPORT void AwaitTask(
    std::function<void()> task, const std::function<bool(std::chrono::milliseconds)>& endsWithin);

// Calls `work` on a worker thread, and gives its result when that is there. Throws ECancelled when
// the user stops waiting. Since no database client can be interrupted, `work` then runs on, so it
// must own everything that it captures.
template <typename Work>
auto AwaitWorker(Work work) {
  const auto task =
      std::make_shared<std::packaged_task<std::invoke_result_t<Work>()>>(std::move(work));
  auto result = task->get_future();
  AwaitTask([task] { (*task)(); },
            [&](auto time) { return result.wait_for(time) == std::future_status::ready; });
  return result;
}

}  // namespace orv
