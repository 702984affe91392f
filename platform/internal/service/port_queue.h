// A thread that prints the jobs of a port one after another. They may belong to different programs,
// and are printed in the order in which they were queued.
#pragma once

#include <atomic>
#include <chrono>
#include <condition_variable>
#include <memory>
#include <mutex>
#include <string>
#include <thread>

namespace platform {

class SpoolerService;

class PortQueue {
 public:
  static std::shared_ptr<PortQueue> Start(std::shared_ptr<SpoolerService> service,
                                          std::u16string port);
  explicit PortQueue(std::u16string port) : FPort(std::move(port)) {}
  PortQueue(const PortQueue&) = delete;
  PortQueue& operator=(const PortQueue&) = delete;
  ~PortQueue();

  // Makes the thread look for jobs to print.
  void Wake();
  // Asks the thread to end as soon as there are no more jobs that can be printed.
  void RequestStop();
  // Waits for the thread to end. A job that is still running at `end` is dropped.
  void WaitForEnd(std::chrono::steady_clock::time_point end);

 private:
  enum class Outcome {
    Next,
    Nothing,
    Later,  // the printer is not ready
    InUse,  // another program is printing here, and also prints our jobs as long as it is running
  };
  void Run(SpoolerService& service);
  Outcome PrintNext(SpoolerService& service);

  const std::u16string FPort;
  std::thread FThread;
  std::mutex FLock;
  std::condition_variable FChanged;
  bool FWoken = false;
  bool FStopping = false;
  bool FEnded = false;
  std::atomic<bool> FDropped = false;
};

}  // namespace platform
