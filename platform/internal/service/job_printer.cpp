#include "platform/internal/service/job_printer.h"

#include <fcntl.h>
#include <sys/stat.h>
#include <unistd.h>

#include <algorithm>
#include <chrono>
#include <system_error>
#include <thread>
#include <vector>

#include "base/scope_guard.h"
#include "base/text.h"
#include "platform/internal/service/service.h"
#include "platform/job_outcome.h"
#include "platform/names.h"
#include "platform/spooler.h"

namespace platform {
namespace {

using Clock = std::chrono::steady_clock;
using std::chrono::milliseconds;

thread_local PortConnection* PortHere = nullptr;
thread_local const std::atomic<bool>* DroppedHere = nullptr;

// Returns whether the monitor may accept the same data later: the error is temporary, or the job
// was called off.
bool IsPassing(uint32_t error) {
  return error == ERROR_BUSY || error == ERROR_NOT_READY || error == ERROR_PRINT_CANCELLED;
}

// Returns whether trying again is useless, because the monitor does not know the handle or the
// request.
bool IsHopeless(uint32_t error) {
  return error == ERROR_INVALID_HANDLE || error == ERROR_INVALID_PARAMETER;
}

constexpr char kInterrupted[] = "The program ended while the job was sent to the printer.";

std::string Reason(uint32_t error) {
  return error == ERROR_SUCCESS ? "The printer did not take the whole job." : ErrorText(error);
}

}  // namespace

bool IsIncompleteHere(uint32_t jobId) {
  if (!PortHere) return false;
  const auto delivery = PortHere->LastDelivery();
  return delivery.JobId == jobId && (delivery.Broken || delivery.GivenUp);
}

bool IsDroppedHere(uint32_t jobId) {
  return PortHere && *DroppedHere && PortHere->LastDelivery().JobId == jobId;
}

void GiveUpHere(uint32_t jobId) {
  if (PortHere) PortHere->GiveUp(jobId);
}

void BreakJob(uint32_t jobId, std::u16string_view statusText) {
  if (PortHere) PortHere->Refuse(jobId, base::ToUtf8(statusText));
}

void ConfirmJob(uint32_t jobId) {
  if (PortHere) PortHere->Confirm(jobId);
}

bool IsJobGivenUp(uint32_t jobId) {
  return IsIncompleteHere(jobId) || IsJobDeleted(jobId);
}

bool JobPrinter::Mark(const std::function<void(JobRecord&)>& change) const {
  try {
    FStore.Change(FJob.Id, [&](JobRecord& job) {
      if (SameName(PortOfJob(job), FPort)) change(job);
    });
    return true;
  } catch (const std::system_error&) {
    return false;
  }
}

void JobPrinter::MarkSurely(const std::function<void(JobRecord&)>& change) const {
  constexpr milliseconds kPause(200);
  while (!Mark(change) && !FDropped) std::this_thread::sleep_for(kPause);
}

bool JobPrinter::Print() {
  if (FJob.Deleting) {
    FStore.Remove(FJob.Id);
    return true;
  }
  if (FJob.IsPrinting()) {  // its program has died
    // If a part of the job was sent, sending it again could print labels twice. So that needs a
    // request for a restart.
    if (FJob.State == JobState::Ending && !FJob.Restarting)
      return Break("The program ended before the printer confirmed the job.");
    if (FJob.State == JobState::Printing && !FJob.Restarting) return Break(kInterrupted);
    TryLater(ERROR_BUSY);
    return true;
  }

  const int data = open(FStore.DataPath(FJob.Id).c_str(), O_RDONLY | O_CLOEXEC);
  if (data < 0 && errno != ENOENT) return TryLater(ErrorFromErrno(errno));
  const base::ScopeGuard closer([&] { close(data); });
  struct stat status {};
  if (fstat(data, &status) != 0 || static_cast<uint64_t>(status.st_size) != FJob.Size)
    return Break("The data of the job is not complete.");

  const auto connection = FService.Connect(FJob.Printer);
  if (!connection) {
    // If the monitor is missing only for this printer, the port's other printers can go on.
    const uint32_t error = GetLastError();
    const bool lacksMonitor =
        error == ERROR_UNKNOWN_PRINT_MONITOR || error == ERROR_INVALID_PRINT_MONITOR;
    return lacksMonitor ? Break(ErrorText(error)) : TryLater(error);
  }
  // The printer was moved to another port.
  if (!SameName(connection->PortName(), FPort)) return TryLater(ERROR_BUSY);
  const MONITOR2& monitor = connection->Top();
  PortHere = connection.get();
  DroppedHere = &FDropped;
  const base::ScopeGuard leave([&] {
    PortHere = nullptr;
    connection->EndJob();
  });

  const DOC_INFO_1 document{FJob.Document.c_str(), nullptr, u"RAW"};
  connection->BeginJob(FJob.Id);
  SetLastError(ERROR_SUCCESS);
  if (!monitor.pfnStartDocPort(connection->Port(), FJob.Printer.c_str(), FJob.Id, 1, &document)) {
    const uint32_t error = GetLastError();
    const auto delivery = connection->LastDelivery();
    if (!delivery.Refusal.empty()) return Break(delivery.Refusal);
    if (delivery.GivenUp) return TryLater(ERROR_BUSY);
    // Without an error code, the monitor refuses the job itself, so waiting would not help.
    return error == ERROR_SUCCESS ? Break("The printer's monitor refuses the job.")
                                  : TryLater(error);
  }
  if (!Begin()) {
    connection->GiveUp(FJob.Id);
    monitor.pfnEndDocPort(connection->Port());
    return false;
  }

  Transfer transfer = SendData(*connection, data);
  if (transfer != Transfer::Done)
    connection->GiveUp(FJob.Id);
  else if (connection->LastDelivery().HasBegun)  // otherwise the monitor still has all of the data
    Mark([](JobRecord& job) { job.State = JobState::Ending; });
  SetLastError(ERROR_SUCCESS);
  const bool ended = monitor.pfnEndDocPort(connection->Port());
  if (!ended && FError == ERROR_SUCCESS) FError = GetLastError();
  // The monitor was told to stop while it still had data.
  if (transfer == Transfer::Done && connection->LastDelivery().GivenUp)
    transfer = Transfer::Stopped;
  return Settle(*connection, transfer, ended);
}

bool JobPrinter::Begin() const {
  bool begun = false;
  const bool isStored = Mark([&](JobRecord& job) {
    if (job.Deleting || IsHeldBack(job) || job.State != JobState::Queued) return;
    begun = true;
    job.State = JobState::Starting;
    job.Port = FPort;
    job.Unreachable = job.Sent = job.Ejected = job.Restarting = false;
  });
  return isStored && begun;
}

// Returns whether the job was stopped. The stored job is read from time to time, because any
// program may have changed it.
bool JobPrinter::IsStopped() {
  if (FDropped) return true;
  if (Clock::now() < FNextLook) return false;
  constexpr milliseconds kInterval(200);
  FNextLook = Clock::now() + kInterval;
  return FStore.IsCalledOff(FJob.Id);
}

JobPrinter::Transfer JobPrinter::SendData(const PortConnection& port, int data) {
  constexpr size_t kPiece = 1 << 18;
  constexpr milliseconds kFirstPause(5), kLongestPause(200);
  std::vector<char> piece(std::min<uint64_t>(kPiece, FJob.Size));
  milliseconds pause = kFirstPause;
  for (uint64_t offset = 0; offset < FJob.Size;) {
    const ssize_t got = pread(data, piece.data(), piece.size(), offset);
    if (got <= 0) {
      FError = got < 0 ? ErrorFromErrno(errno) : ERROR_INVALID_DATA;
      return Transfer::Damaged;
    }
    const auto size = static_cast<uint32_t>(got);
    for (uint32_t done = 0; done < size;) {
      if (IsStopped()) return Transfer::Stopped;
      const uint32_t rest = size - done;
      uint32_t written = 0;
      SetLastError(ERROR_SUCCESS);
      const bool success =
          port.Top().pfnWritePort(port.Port(), piece.data() + done, rest, &written);
      const uint32_t error = success ? ERROR_SUCCESS : GetLastError();
      done += std::min(written, rest);
      const auto delivery = port.LastDelivery();
      if (delivery.GivenUp) return Transfer::Stopped;
      const bool nothingOut = delivery.Taken == 0 && !success && !IsPassing(error);
      if (delivery.Broken || nothingOut || IsHopeless(error)) {
        FError = delivery.Error != ERROR_SUCCESS ? delivery.Error : error;
        return Transfer::Failed;
      }
      if (success && written > 0) {
        pause = kFirstPause;
        continue;
      }
      // The monitor accepted no data, so the same bytes are offered again after a pause.
      std::this_thread::sleep_for(pause);
      pause = std::min(pause * 2, kLongestPause);
    }
    offset += size;
  }
  return Transfer::Done;
}

bool JobPrinter::Settle(const PortConnection& port, Transfer transfer, bool ended) {
  const auto delivery = port.LastDelivery();
  const auto job = FStore.Find(FJob.Id);
  const bool deleted = job ? job->Deleting : !FStore.Exists(FJob.Id);
  const bool through = transfer == Transfer::Done && ended && !delivery.Broken;
  const uint32_t error = delivery.Error != ERROR_SUCCESS ? delivery.Error : FError;
  if (job && job->Restarting && !deleted) {
    // The monitor requests a restart when the job could not be sent, so the job waits. After a
    // user's request, it starts at once.
    const bool isUsersRequest = through || transfer == Transfer::Stopped;
    return TryLater(isUsersRequest ? ERROR_BUSY : error) || isUsersRequest;
  }
  if (through || deleted || FJob.Size == 0) {
    FStore.Remove(FJob.Id);
    return true;
  }
  if (!delivery.Refusal.empty()) return Break(delivery.Refusal);
  if (delivery.HasBegun || transfer == Transfer::Damaged)
    return Break(FDropped ? kInterrupted : Reason(error));
  return TryLater(transfer == Transfer::Stopped ? ERROR_BUSY : error);
}

// Puts the job back into the queue. Returns true if it is paused, so that the next one can begin.
bool JobPrinter::TryLater(uint32_t error) {
  bool isHeldBack = false;
  MarkSurely([&](JobRecord& job) {
    job.State = JobState::Queued;
    job.StatusText.clear();  // it told why the printer was not ready
    isHeldBack = IsHeldBack(job);
    job.Unreachable = !IsPassing(error) && !isHeldBack && !FDropped;
    job.Sent = job.Ejected = job.Restarting = false;
  });
  return isHeldBack;
}

bool JobPrinter::Break(std::string_view reason) {
  MarkSurely([&](JobRecord& job) {
    job.State = JobState::Broken;
    job.StatusText = base::ToUtf16(reason);
    job.Sent = job.Ejected = false;
  });
  return true;
}

}  // namespace platform
