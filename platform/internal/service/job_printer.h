// Hands one job to the printer's monitors and decides what became of it.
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

  // False when the same job is to be tried again later.
  bool Print();

 private:
  enum class Transfer { Done, Stopped, Failed, Damaged };
  // Binds the job to this port once its printer is reached. Until then the job moves along when its
  // printer gets another port. False when the job is no longer to be printed here.
  bool Begin() const;
  bool IsStopped();
  Transfer SendData(const PortConnection& port, int data);
  bool Settle(const PortConnection& port, Transfer transfer, bool ended);
  bool TryLater(uint32_t error);
  bool Break(std::string_view reason);
  // Changes the job's record, unless the job has moved to another port. False when the record
  // cannot be saved.
  bool Mark(const std::function<void(JobRecord&)>& change) const;
  // Like Mark, but tries until the record is saved. Otherwise the job would later look like one
  // that a dead program left.
  void MarkSurely(const std::function<void(JobRecord&)>& change) const;

  SpoolerService& FService;
  const JobStore& FStore;
  const JobRecord FJob;
  const std::u16string& FPort;
  const std::atomic<bool>& FDropped;
  std::chrono::steady_clock::time_point FNextLook;
  uint32_t FError = 0;
};

// Whether a part of the job that the calling thread prints was lost or not sent. The job did not
// get printed then, whatever its monitor reports.
bool IsIncompleteHere(uint32_t jobId);
// Whether the job that the calling thread prints must stop because the program ends.
bool IsDroppedHere(uint32_t jobId);

}  // namespace platform
