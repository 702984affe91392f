// Hands one job to the printer's monitors and decides what became of it.
#pragma once

#include <atomic>
#include <memory>

#include "platform/jobs/job_store.h"
#include "platform/monitors/port_connection.h"

namespace platform {

class SpoolerService;

class JobPrinter {
 public:
  // `dropped` tells that the program ends and nothing more is to go out. The caller holds the
  // port's queue lock, so a job that seems to be printing was left by a program that died.
  JobPrinter(SpoolerService& service, const JobStore& store, const JobRecord& job,
             const std::atomic<bool>& dropped)
      : FService(service), FStore(store), FJob(job), FDropped(dropped) {}

  // False when the same job is to be tried again later.
  bool Print();

 private:
  enum class Transfer { Done, Stopped, Failed, Damaged };
  bool IsStopped();
  Transfer SendData(const PortConnection& port, int data);
  bool Settle(const PortConnection& port, Transfer transfer, bool ended);
  bool TryLater(uint32_t error);
  bool Break(std::string_view reason);

  SpoolerService& FService;
  const JobStore& FStore;
  const JobRecord FJob;
  const std::atomic<bool>& FDropped;
  std::chrono::steady_clock::time_point FNextLook;
  uint32_t FError = 0;
};

// Whether this thread is printing the job and its port monitor has lost some of it. Whatever a
// monitor then says about the job, it did not go to the printer.
bool IsBrokenHere(uint32_t jobId);

}  // namespace platform
