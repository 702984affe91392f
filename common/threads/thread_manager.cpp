#include "common/threads/thread_manager.h"

#include <pthread.h>

#include <algorithm>

#include "base/scope_guard.h"
#include "common/debug_messages.h"
#include "common/resource_texts.h"

namespace orv {
namespace {

void Report(const TzelThreads& thread, const char* message) {
  if (!zelDebugMsgCollector) return;
  zelDebugMsgCollector->DebugMsg(
      &thread, QString::asprintf(rsDebugExceptionMsg, qUtf8Printable(thread.Name()), message));
}

}  // namespace

TzelThreads::TzelThreads(TzelThreadManager& manager, int32_t ticket)
    : FManager(manager), FTicket(ticket) {}

TzelThreads::~TzelThreads() = default;

TzelThreadStatus TzelThreads::Status() const {
  using enum TzelThreadStatus;
  if (FFinished) return tsFinished;
  if (!FInitialized) return tsInitializing;
  return FTerminated ? tsTerminating : tsRunning;
}

void TzelThreads::Run() {
  if (FStarted.exchange(true)) return;
  base::ScopeGuard notStarted([&] { FStarted = false; });
  // The lock makes sure that FThread is set before the thread can be joined, even if it ends at
  // once.
  const std::lock_guard guard(FManager.FLock);
  FThread = std::thread([this] { Execute(); });
  notStarted.Dismiss();
}

void TzelThreads::Terminate() {
  FTerminated = true;
  FTerminateSignal.Set();
}

void TzelThreads::CheckTerminate() const {
  if (Status() == TzelThreadStatus::tsTerminating) throw EzelTerminateThreadError(Name());
}

void TzelThreads::Release() {
  FManager.ReleaseThread(FTicket);
}

std::exception_ptr TzelThreads::FatalException() const {
  const std::lock_guard guard(FErrorLock);
  return FError;
}

void TzelThreads::Guarded(const TzelThreadExecuteEvent& handler) {
  if (!handler) return;
  const auto keep = [&](const char* message) {
    {
      const std::lock_guard guard(FErrorLock);
      FError = std::current_exception();
    }
    Report(*this, message);
  };
  try {
    handler(*this);
  } catch (const EzelTerminateThreadError&) {
  } catch (const std::exception& error) {
    keep(error.what());
  } catch (...) {
    keep("Unknown exception");
  }
}

void TzelThreads::Execute() {
  pthread_setname_np(pthread_self(), qUtf8Printable(Name()));
  FInitialized = true;
  Guarded(FOnExecute);
  FFinished = true;
  FTerminated = true;
  Guarded(FOnTerminating);
  FManager.RemoveFinished(*this);
}

TzelThreadManager::~TzelThreadManager() {
  TerminateThreads();
  WaitThreads();
}

void TzelThreadManager::Add(std::shared_ptr<TzelThreads> thread) {
  JoinFinished();
  const std::lock_guard guard(FLock);
  FThreads.push_back(std::move(thread));
}

std::shared_ptr<TzelThreads> TzelThreadManager::FindThread(int32_t ticket) const {
  const std::lock_guard guard(FLock);
  const auto found = std::find_if(FThreads.begin(), FThreads.end(),
                                  [&](const auto& thread) { return thread->Ticket() == ticket; });
  return found == FThreads.end() ? nullptr : *found;
}

bool TzelThreadManager::ActiveThreads() const {
  const std::lock_guard guard(FLock);
  return std::any_of(FThreads.begin(), FThreads.end(),
                     [](const auto& thread) { return !thread->FFinished; });
}

void TzelThreadManager::ReleaseThread(int32_t ticket) {
  const auto thread = FindThread(ticket);
  if (!thread) throw EzelThreadError(QString::fromUtf8(rsEReleaseOfUnusedTicket));
  if (thread->FFinished) RemoveFinished(*thread);
}

void TzelThreadManager::RemoveFinished(TzelThreads& thread) {
  const std::lock_guard guard(FLock);
  const auto found = std::find_if(FThreads.begin(), FThreads.end(),
                                  [&](const auto& each) { return each.get() == &thread; });
  if (found == FThreads.end()) return;
  FFinished.push_back(std::move(*found));
  FThreads.erase(found);
  FListChanged.notify_all();
}

void TzelThreadManager::TerminateThreads() {
  const std::lock_guard guard(FLock);
  for (const auto& thread : FThreads) thread->Terminate();
  // Deletes the threads that were never started. Setting the flag decides the race with a thread
  // that is just being started.
  std::erase_if(FThreads, [](const auto& thread) { return !thread->FStarted.exchange(true); });
  FListChanged.notify_all();
}

void TzelThreadManager::WaitThreads() {
  {
    std::unique_lock guard(FLock);
    FListChanged.wait(guard, [&] { return FThreads.empty(); });
  }
  JoinFinished();
}

void TzelThreadManager::JoinFinished() {
  std::vector<std::shared_ptr<TzelThreads>> finished;
  {
    const std::lock_guard guard(FLock);
    finished.swap(FFinished);
  }
  for (const auto& thread : finished) thread->FThread.join();
}

}  // namespace orv
