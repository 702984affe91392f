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
  // `dropped` tells that the program ends and nothing more is to go out. The caller holds the
  // port's queue lock, so a job that seems to be printing was left by a program that died.
  JobPrinter(SpoolerService& service, const JobStore& store, const JobRecord& job,
             const std::u16string& port, const std::atomic<bool>& dropped)
      : FService(service), FStore(store), FJob(job), FPort(port), FDropped(dropped) {}

  // False when the same job is to be tried again later.
  bool Print();

 private:
  enum class Transfer { Done, Stopped, Failed, Damaged };
  // Takes the job out of the queue once its printer is reached. Until then it moves along with its
  // printer, and whoever reaches that first prints it. False when it is no longer to be printed
  // here.
  bool Begin() const;
  bool IsStopped();
  Transfer SendData(const PortConnection& port, int data);
  bool Settle(const PortConnection& port, Transfer transfer, bool ended);
  bool TryLater(uint32_t error);
  bool Break(std::string_view reason);
  // Leaves a job alone that has moved to another port. False when the disk does not take the
  // change.
  bool Mark(const std::function<void(JobRecord&)>& change) const;
  // Goes on trying, since otherwise the job would be taken for one that a dead program left.
  void MarkSurely(const std::function<void(JobRecord&)>& change) const;

  SpoolerService& FService;
  const JobStore& FStore;
  const JobRecord FJob;
  const std::u16string& FPort;
  const std::atomic<bool>& FDropped;
  std::chrono::steady_clock::time_point FNextLook;
  uint32_t FError = 0;
};

// These two answer monitors that ask from the thread that prints the job.

// Whether some of it was lost or never sent. Whatever a monitor then says about the job, it did not
// go to the printer.
bool IsIncompleteHere(uint32_t jobId);
// Whether nothing more is to go out, as the program ends.
bool IsDroppedHere(uint32_t jobId);

}  // namespace platform
