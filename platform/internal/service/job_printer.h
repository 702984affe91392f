// Passes a job to the monitors of its printer, and determines its result.
#pragma once

#include <atomic>
#include <memory>

#include "platform/internal/monitors/port_connection.h"
#include "platform/internal/store/job_store.h"

namespace platform {

class SpoolerService;

class JobPrinter {
 public:
  // `dropped` becomes true when the program ends: nothing more may be sent then. The caller holds
  // the port's queue lock, so a job that is marked as printing was left by a program that died.
  JobPrinter(SpoolerService& service, const JobStore& store, const JobRecord& job,
             const std::u16string& port, const std::atomic<bool>& dropped)
      : FService(service), FStore(store), FJob(job), FPort(port), FDropped(dropped) {}

  // Returns false if the job must be tried again later.
  bool Print();

 private:
  enum class Transfer { Done, Stopped, Failed, Damaged };
  // Assigns the job to this port when its printer is first reached. Until then, the job follows its
  // printer to other ports. Returns false if the job is no longer to be printed here.
  bool Begin() const;
  bool IsStopped();
  Transfer SendData(const PortConnection& port, int data);
  bool Settle(const PortConnection& port, Transfer transfer, bool ended);
  bool TryLater(uint32_t error);
  bool Break(std::string_view reason);
  // Changes the job's record, unless the job has moved to another port. False when the record
  // cannot be saved.
  bool Mark(const std::function<void(JobRecord&)>& change) const;
  // Like Mark, but repeats saving the record until it succeeds or the program ends. Otherwise the
  // job would look as if its program had crashed.
  void MarkSurely(const std::function<void(JobRecord&)>& change) const;

  SpoolerService& FService;
  const JobStore& FStore;
  const JobRecord FJob;
  const std::u16string& FPort;
  const std::atomic<bool>& FDropped;
  std::chrono::steady_clock::time_point FNextLook;
  uint32_t FError = 0;
};

// Returns whether a part of the job that the current thread is printing was lost or not sent. Such
// a job was not printed, even if its monitor reports that it was.
bool IsIncompleteHere(uint32_t jobId);
// Returns whether the job that the current thread is printing must be stopped because the program
// ends.
bool IsDroppedHere(uint32_t jobId);
// Ends the current thread's attempt to print the job.
void GiveUpHere(uint32_t jobId);

}  // namespace platform
