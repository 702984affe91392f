// Repeats a slow query in a separate thread, and passes each result to the thread that created the
// poller.
#pragma once

#include <QObject>
#include <chrono>
#include <condition_variable>
#include <memory>
#include <mutex>
#include <optional>
#include <thread>

namespace orv {

class TPoller {
 public:
  using TClock = std::chrono::steady_clock;

  // `ask` may outlive the poller, so it must own all data that it uses. `take` is called with the
  // result of `ask`, and may destroy the poller.
  template <typename Ask, typename Take>
  TPoller(std::chrono::milliseconds interval, Ask ask, Take take) {
    std::thread([interval, ask, take, state = FState, receiver = FReceiver] {
      std::unique_lock lock(state->Lock);
      while (!state->IsStopped) {
        const auto next = TClock::now() + interval;
        lock.unlock();
        const auto answer = Try(ask);
        lock.lock();
        if (state->IsStopped) break;
        const auto deliver = [state, take, answer] {
          if (!state->IsStopped && answer) take(*answer);
        };
        QMetaObject::invokeMethod(receiver, deliver, Qt::QueuedConnection);
        // If a query takes longer than the interval, there must still be a pause in which others
        // can use the printer.
        state->Changed.wait_until(lock, std::max(next, TClock::now() + interval / 2),
                                  [&] { return state->IsStopped; });
      }
      state->HasEnded = true;
      state->Changed.notify_all();
    }).detach();
  }
  TPoller(const TPoller&) = delete;
  TPoller& operator=(const TPoller&) = delete;
  // Does not wait for the thread: a printer that is switched off holds it for many seconds.
  ~TPoller() {
    Stop();
    FReceiver->deleteLater();
  }

  // After this call, `take` is no longer called.
  void Stop() {
    const std::lock_guard guard(FState->Lock);
    FState->IsStopped = true;
    FState->Changed.notify_all();
  }

  void WaitForEnd(TClock::time_point latest) {
    std::unique_lock lock(FState->Lock);
    FState->Changed.wait_until(lock, latest, [&] { return FState->HasEnded; });
  }

 private:
  struct TState {
    std::mutex Lock;
    std::condition_variable Changed;
    bool IsStopped = false;  // changed only by the thread that created the poller
    bool HasEnded = false;
  };

  // If a query fails, it is simply repeated the next time.
  template <typename Ask>
  static std::optional<std::invoke_result_t<Ask>> Try(const Ask& ask) {
    try {
      return ask();
    } catch (const std::exception&) {
      return std::nullopt;
    }
  }

  std::shared_ptr<TState> FState = std::make_shared<TState>();
  QObject* FReceiver = new QObject;
};

}  // namespace orv
