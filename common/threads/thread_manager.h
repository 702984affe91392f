// Worker threads under numbered tickets, which a manager waits for or ends together.
#pragma once

#include <QString>
#include <atomic>
#include <concepts>
#include <condition_variable>
#include <cstdint>
#include <exception>
#include <functional>
#include <memory>
#include <mutex>
#include <thread>
#include <vector>

#include "common/errors.h"
#include "common/threads/signal.h"
#include "zelcommon_export.h"

namespace orv {

class EzelThreadError : public Ezel {
  using Ezel::Ezel;
};

// Thrown inside a worker's handler to end it without an error.
class EzelTerminateThreadError : public EzelThreadError {
  using EzelThreadError::EzelThreadError;
};

// tsWaiting does not occur: a thread is never suspended once it runs.
enum class TzelThreadStatus { tsInitializing, tsWaiting, tsRunning, tsTerminating, tsFinished };

class TzelThreadManager;

class ZELCOMMON_EXPORT TzelThreads {
 public:
  using TzelThreadExecuteEvent = std::function<void(TzelThreads&)>;

  // Called by TzelThreadManager::NewThread. The thread does not start until Run.
  TzelThreads(TzelThreadManager& manager, int32_t ticket);
  TzelThreads(const TzelThreads&) = delete;
  TzelThreads& operator=(const TzelThreads&) = delete;
  virtual ~TzelThreads();

  TzelThreadManager& ThreadManager() const { return FManager; }
  int32_t Ticket() const { return FTicket; }
  QString Name() const { return QStringLiteral("zelT%1").arg(FTicket); }
  TzelThreadStatus Status() const;

  // Both handlers are executed by the new thread, OnTerminating after OnExecute. They must be set
  // before calling Run.
  void SetOnExecute(TzelThreadExecuteEvent handler) { FOnExecute = std::move(handler); }
  void SetOnTerminating(TzelThreadExecuteEvent handler) { FOnTerminating = std::move(handler); }

  // Starts the thread; a second call does nothing.
  void Run();
  // Asks the thread to end, and wakes it up if it is waiting for TerminateSignal.
  void Terminate();
  TzelSignal& TerminateSignal() { return FTerminateSignal; }
  // For handlers: throws EzelTerminateThreadError if the thread was asked to end.
  void CheckTerminate() const;
  void Release();

  // The unhandled exception of a handler. It is also reported as a debug message.
  std::exception_ptr FatalException() const;

 private:
  friend class TzelThreadManager;

  void Execute();
  void Guarded(const TzelThreadExecuteEvent& handler);

  TzelThreadManager& FManager;
  const int32_t FTicket;
  TzelThreadExecuteEvent FOnExecute;
  TzelThreadExecuteEvent FOnTerminating;
  TzelSignal FTerminateSignal;
  std::atomic<bool> FStarted = false;
  std::atomic<bool> FInitialized = false;
  std::atomic<bool> FTerminated = false;
  std::atomic<bool> FFinished = false;
  mutable std::mutex FErrorLock;
  std::exception_ptr FError;
  std::thread FThread;
};

class ZELCOMMON_EXPORT TzelThreadManager {
 public:
  TzelThreadManager() = default;
  TzelThreadManager(const TzelThreadManager&) = delete;
  TzelThreadManager& operator=(const TzelThreadManager&) = delete;
  // Ends all threads and waits for them.
  ~TzelThreadManager();

  template <std::derived_from<TzelThreads> T = TzelThreads>
  std::shared_ptr<T> NewThread() {
    auto thread = std::make_shared<T>(*this, FNextTicket++);
    Add(thread);
    return thread;
  }

  // Returns null if the thread has ended, or if the ticket is invalid.
  std::shared_ptr<TzelThreads> FindThread(int32_t ticket) const;
  bool ActiveThreads() const;

  // Removes a thread that has finished, which threads also do by themselves. Throws EzelThreadError
  // when the list has no such ticket.
  void ReleaseThread(int32_t ticket);

  // Asks all threads to end. Threads that were never started are removed immediately.
  void TerminateThreads();
  // Waits until the list of threads is empty.
  void WaitThreads();

 private:
  friend class TzelThreads;

  void Add(std::shared_ptr<TzelThreads> thread);
  void RemoveFinished(TzelThreads& thread);
  void JoinFinished();

  std::atomic<int32_t> FNextTicket = 0;
  mutable std::mutex FLock;
  std::condition_variable FListChanged;
  std::vector<std::shared_ptr<TzelThreads>> FThreads;
  std::vector<std::shared_ptr<TzelThreads>> FFinished;  // to be joined
};

}  // namespace orv
