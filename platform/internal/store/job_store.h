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
  std::u16string Port;  // on which it is printed, while it is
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
  // A job that is held back tells nothing about its printer.
  bool IsOffline() const { return Unreachable && !Paused; }
};

class JobStore {
 public:
  // The store below the root folder as that is now.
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
  // Whether nothing more of it shall go out, as it is deleted or to be printed anew.
  bool IsCalledOff(uint32_t id) const;
  // False when the job is gone. Throws std::system_error when the change cannot be stored.
  bool Change(uint32_t id, const std::function<void(JobRecord&)>& change) const;
  void Remove(uint32_t id) const;
  // Makes the folder, which is closed to other users: jobs may tell what they should not know.
  // Tidies up what programs left there that ended while they wrote a job.
  void Prepare() const;

  std::filesystem::path DataPath(uint32_t id) const;

  // Held by the program that prints on a port, and by the one that has a document open on it.
  std::filesystem::path QueueLockPath(std::u16string_view port) const;
  std::filesystem::path DocumentLockPath(std::u16string_view port) const;

 private:
  std::filesystem::path RecordPath(uint32_t id) const;
  base::FileLock Lock() const;
  void RemoveFiles(uint32_t id) const;
  void Write(const JobRecord& job) const;

  std::filesystem::path FFolder;
};

// The port whose queue the job is in. One that is printed stays where it is when its printer moves.
std::u16string PortOfJob(const JobRecord& job);

// Its JobStatus bits.
uint32_t StatusOf(const JobRecord& job);

// In the order in which they will be printed.
std::vector<JobRecord> JobsOfPrinter(std::u16string_view printer);

}  // namespace platform
