// The print jobs on disk, where every program of the root folder sees them: a record and the data.
#pragma once

#include <filesystem>
#include <functional>
#include <optional>
#include <string>
#include <vector>

#include "base/file_lock.h"

namespace platform {

// Stored as numbers, so new ones come last.
enum class JobState : uint32_t {
  Spooling,  // its program still writes it
  Queued,
  Printing,  // its bytes go to the printer
  Ending,    // all bytes went; the printer's answer is awaited
  Broken,    // stopped halfway; waits for the user to restart or delete it
  Starting,  // the printer is reached, but may only have been asked for its status
};

struct JobRecord {
  uint32_t Id = 0;
  std::u16string Printer;
  std::u16string Document;
  std::u16string StatusText;
  std::u16string Port;  // the port that prints the job, while one does
  JobState State = JobState::Spooling;
  uint64_t Size = 0;
  bool Paused = false;
  bool Unreachable = false;  // the last try did not get through to the printer
  bool Deleting = false;
  bool Restarting = false;
  bool Sent = false;  // a monitor says that the printer has it
  bool Ejected = false;

  bool IsPrinting() const {
    return State == JobState::Starting || State == JobState::Printing || State == JobState::Ending;
  }
  // A paused job is not sent, so it tells nothing about its printer.
  bool IsOffline() const { return Unreachable && !Paused; }
};

class JobStore {
 public:
  // Opens the store below the root folder that is set now.
  JobStore();

  // Gives the record a number and a place behind all others. `makeData` is called when the number
  // is known and before others see the job. Throws std::system_error when it cannot be stored.
  void Add(JobRecord& job, const std::function<void()>& makeData) const;

  // In the order in which they were added.
  std::vector<uint32_t> Ids() const;
  // Nothing when there is no such job, or when it cannot be read just now.
  std::optional<JobRecord> Find(uint32_t id) const;
  // False only when the job is surely gone.
  bool Exists(uint32_t id) const;
  // Whether to stop sending the job, because it was deleted or is to be printed anew.
  bool IsCalledOff(uint32_t id) const;
  // Changes the stored record. False when the job is gone. Throws std::system_error when the change
  // cannot be stored.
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

// The port whose queue the job is in. While a job is printed, it does not move with its printer.
std::u16string PortOfJob(const JobRecord& job);

// The job's JobStatus bits.
uint32_t StatusOf(const JobRecord& job);

// The printer's jobs, in the order in which they will be printed.
std::vector<JobRecord> JobsOfPrinter(std::u16string_view printer);

}  // namespace platform
