// The print jobs on the disk, which all programs with the same root folder can access. Each
// consists of a record and its data.
#pragma once

#include <filesystem>
#include <functional>
#include <optional>
#include <string>
#include <vector>

#include "base/file_lock.h"

namespace platform {

// The states are stored as numbers, so new ones must be added at the end.
enum class JobState : uint32_t {
  Spooling,  // its program is still writing it
  Queued,
  Printing,  // its data is being sent to the printer
  Ending,    // all bytes went; the printer's answer is awaited
  Broken,    // it was interrupted, and waits until the user restarts or deletes it
  Starting,  // the printer was reached, but perhaps only its status was requested
};

struct JobRecord {
  uint32_t Id = 0;
  std::u16string Printer;
  std::u16string Document;
  std::u16string StatusText;
  std::u16string Port;  // the port that is printing the job, or empty
  JobState State = JobState::Spooling;
  uint64_t Size = 0;
  bool Paused = false;
  bool Unreachable = false;  // the last try did not get through to the printer
  bool Deleting = false;
  bool Restarting = false;
  bool Sent = false;  // a monitor has reported that the printer has received it
  bool Ejected = false;

  bool IsPrinting() const {
    return State == JobState::Starting || State == JobState::Printing || State == JobState::Ending;
  }
  // A paused job is not tried again, so an earlier failure says nothing about the printer now.
  bool IsOffline() const { return Unreachable && !Paused; }

  bool operator==(const JobRecord&) const = default;
};

class JobStore {
 public:
  // Opens the store below the root folder that is set now.
  JobStore();

  // Gives the record a number and a position behind all others. `makeData` is called after the
  // number was assigned and before other programs can see the job. Throws std::system_error if it
  // cannot be stored.
  void Add(JobRecord& job, const std::function<void()>& makeData) const;

  // Returns the numbers in the order in which the jobs were added.
  std::vector<uint32_t> Ids() const;
  // Returns nullopt if there is no such job, or if it cannot be read at the moment.
  std::optional<JobRecord> Find(uint32_t id) const;
  // Returns false only if the job certainly does not exist any more.
  bool Exists(uint32_t id) const;
  // Returns whether this program has added the job.
  bool IsOwn(uint32_t id) const;
  // Returns whether sending the job must be stopped. This is also true when it no longer exists.
  bool IsCalledOff(uint32_t id) const;
  // Changes the stored record. Returns false when the job no longer exists. Throws
  // std::system_error when the change cannot be stored.
  bool Change(uint32_t id, const std::function<void(JobRecord&)>& change) const;
  void Remove(uint32_t id) const;
  // Creates the folder, closed to other users, as jobs may be confidential. Cleans up after
  // programs that died while they wrote a job.
  void Prepare() const;

  std::filesystem::path DataPath(uint32_t id) const;

  // A lock file for the program that prints the port's jobs.
  std::filesystem::path QueueLockPath(std::u16string_view port) const;
  // A lock file for the program that has a document open on the port.
  std::filesystem::path DocumentLockPath(std::u16string_view port) const;

 private:
  std::filesystem::path RecordPath(uint32_t id) const;
  base::FileLock Lock() const;
  void RemoveFiles(uint32_t id) const;
  void Write(const JobRecord& job) const;

  std::filesystem::path FFolder;
};

// Returns the port in whose queue the job is. While a job is being printed, it does not follow its
// printer to another port.
std::u16string PortOfJob(const JobRecord& job);

// Returns whether the job, or its printer, is paused and the job has not begun yet. A job that has
// begun is printed to its end.
bool IsHeldBack(const JobRecord& job);
// Returns whether sending the job must be stopped, because it was deleted, restarted or held back.
bool IsCalledOff(const JobRecord& job);

// The job's JobStatus bits.
uint32_t StatusOf(const JobRecord& job);

// The printer's jobs, in the order in which they will be printed.
std::vector<JobRecord> JobsOfPrinter(std::u16string_view printer);

}  // namespace platform
