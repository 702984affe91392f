// Leaves a wait of the user-interface thread to a worker thread, so that the program keeps painting
// and the user sees what it waits for. Other threads, and programs without windows, wait
// themselves.
//
//   const bool exists =
//       AwaitWorker(kReadingFile, [path] { return QFileInfo::exists(path); }).get();
#pragma once

#include <chrono>
#include <functional>
#include <future>
#include <memory>

#include "common/errors.h"
#include "common/text/translate.h"
#include "zelcommon_export.h"

class QThreadPool;

namespace orv {

// Thrown when the user stops waiting.
class ECancelled : public Ezel {
 public:
  using Ezel::Ezel;
};

// The texts of the window that is shown while waiting. They are translation keys.
struct TWait {
  const char* Text;
  // The message of ECancelled. If it is null, the user cannot cancel. Leave it null for work that
  // writes something, because after a cancelled write nobody knows whether it still takes place.
  const char* Cancelled = nullptr;
};

// A file on a network drive can keep its reader waiting for minutes.
inline constexpr TWait kReadingFile{N_("Waiting for the file..."),
                                    N_("You have stopped waiting for the file.")};
inline constexpr TWait kWritingFile{N_("Saving the file...")};

// Shows the wait until `isDone`, which is polled, returns true. Returns false when the user cancels
// first.
using TWaitWindow = bool (*)(const TWait& wait, const std::function<bool()>& isDone);
// Sets the function that shows waits. A program with windows calls this once when it starts.
ZELCOMMON_EXPORT void SetWaitWindow(TWaitWindow show);

// Returns whether AwaitWorker would use another thread.
ZELCOMMON_EXPORT bool NeedsWorker();
// The threads for work that may block for long. The program can end while such work still runs.
ZELCOMMON_EXPORT QThreadPool& WaitingThreads();

// The part of AwaitWorker that does not depend on the type of its result.
ZELCOMMON_EXPORT void AwaitTask(const TWait& wait, std::function<void()> task,
                                const std::function<bool(std::chrono::milliseconds)>& endsWithin);

// Calls `work` and returns its result. Throws ECancelled if the user stops waiting. `work` cannot
// be interrupted and continues running in that case, so it must own everything that it captures.
template <typename Work>
[[nodiscard]] auto AwaitWorker(const TWait& wait, Work work) {
  const auto task =
      std::make_shared<std::packaged_task<std::invoke_result_t<Work>()>>(std::move(work));
  auto result = task->get_future();
  AwaitTask(
      wait, [task] { (*task)(); },
      [&](auto time) { return result.wait_for(time) == std::future_status::ready; });
  return result;
}

// For work that must be done in the user interface's thread. Calls `doNext` until it returns false.
// If that takes long, the program can paint its windows in between. Throws ECancelled if the user
// cancels the work.
ZELCOMMON_EXPORT void AwaitParts(const TWait& wait, const std::function<bool()>& doNext);

// Calls `use` for each of the items by means of AwaitParts. The items must exist until the end, and
// the user cannot cancel the work.
void AwaitEach(const TWait& wait, const auto& items, const auto& use) {
  auto next = items.begin();
  AwaitParts({wait.Text}, [&] {
    if (next == items.end()) return false;
    use(*next);
    ++next;
    return true;
  });
}

}  // namespace orv
