#include "platform/internal/service/port_queue.h"

#include <map>

#include "platform/internal/service/job_printer.h"
#include "platform/internal/service/service.h"
#include "platform/internal/store/job_store.h"
#include "platform/internal/store/print_keys.h"
#include "platform/names.h"

namespace platform {
namespace {

using std::chrono::milliseconds;

// Returns the port's first job that must be printed or cleaned up.
std::optional<JobRecord> FindWork(const JobStore& store, const std::u16string& port) {
  struct Printer {
    std::u16string Port;
    bool IsPaused;
  };
  // The data of each printer is read only once. If a printer were moved to this port or resumed
  // between two reads, its second job could be found before its first.
  std::map<std::u16string, Printer> printers;
  for (const uint32_t id : store.Ids()) {
    auto job = store.Find(id);
    if (!job || job->State == JobState::Spooling || job->State == JobState::Broken) continue;
    auto printer = printers.find(job->Printer);
    if (printer == printers.end()) {
      const Printer now{PortOfPrinter(job->Printer), IsPrinterPaused(job->Printer)};
      printer = printers.emplace(job->Printer, now).first;
    }
    const bool waits = job->State == JobState::Queued && !job->Deleting;
    if (waits && (job->Paused || printer->second.IsPaused)) continue;
    if (SameName(job->IsPrinting() ? job->Port : printer->second.Port, port)) return job;
  }
  return std::nullopt;
}

}  // namespace

std::shared_ptr<PortQueue> PortQueue::Start(std::shared_ptr<SpoolerService> service,
                                            std::u16string port) {
  auto queue = std::make_shared<PortQueue>(std::move(port));
  queue->FThread = std::thread([queue, service = std::move(service)]() mutable {
    queue->Run(*service);
    service.reset();  // the last user of the monitors shuts them down
    const std::lock_guard guard(queue->FLock);
    queue->FEnded = true;
    queue->FChanged.notify_all();
  });
  return queue;
}

PortQueue::~PortQueue() {
  if (FThread.joinable()) FThread.detach();
}

void PortQueue::Wake() {
  const std::lock_guard guard(FLock);
  FWoken = true;
  FChanged.notify_all();
}

void PortQueue::RequestStop() {
  const std::lock_guard guard(FLock);
  FStopping = true;
  FChanged.notify_all();
}

void PortQueue::WaitForEnd(std::chrono::steady_clock::time_point end) {
  std::unique_lock lock(FLock);
  const auto ended = [&] { return FEnded; };
  if (!FChanged.wait_until(lock, end, ended)) {
    FDropped = true;
    // The time for stopping the monitors. While they wait for a printer, they only check from time
    // to time whether to stop.
    constexpr milliseconds kGrace(2000);
    if (!FChanged.wait_for(lock, kGrace, ended)) return;
  }
  lock.unlock();
  FThread.join();
}

void PortQueue::Run(SpoolerService& service) {
  constexpr milliseconds kFirstDelay(100), kLongestDelay(5000);
  milliseconds delay = kFirstDelay;
  for (Outcome outcome = Outcome::Next;;) {
    std::unique_lock lock(FLock);
    const auto woken = [&] { return FWoken || FStopping; };
    if (outcome != Outcome::Next) {
      if (FStopping) return;
      if (outcome == Outcome::Nothing) {
        FChanged.wait(lock, woken);
      } else if (!FChanged.wait_for(lock, delay, woken)) {
        if (outcome == Outcome::Later) delay = std::min(delay * 2, kLongestDelay);
      }
    }
    FWoken = false;
    lock.unlock();
    try {
      outcome = FDropped ? Outcome::Later : PrintNext(service);
    } catch (const std::exception&) {
      outcome = Outcome::Later;  // until there is enough memory and disk space again, the jobs wait
    }
    if (outcome != Outcome::Later) delay = kFirstDelay;
  }
}

PortQueue::Outcome PortQueue::PrintNext(SpoolerService& service) {
  const JobStore store;
  if (!FindWork(store, FPort)) return Outcome::Nothing;
  const auto lock = base::FileLock::Try(store.QueueLockPath(FPort));
  if (!lock) return Outcome::InUse;
  const auto job = FindWork(store, FPort);
  if (!job) return Outcome::Nothing;
  const bool isThrough = JobPrinter(service, store, *job, FPort, FDropped).Print();
  // The printer may have been moved to another port, together with its remaining jobs.
  const std::u16string port = PortOfPrinter(job->Printer);
  if (!port.empty() && !SameName(port, FPort)) service.Wake(port);
  return isThrough ? Outcome::Next : Outcome::Later;
}

}  // namespace platform
