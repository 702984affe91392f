#include "platform/internal/store/job_store.h"

#include <algorithm>
#include <cstdio>
#include <fstream>
#include <mutex>
#include <set>
#include <system_error>

#include "base/ascii.h"
#include "base/crc.h"
#include "base/little_endian.h"
#include "base/number_text.h"
#include "base/root_folder.h"
#include "base/safe_file.h"
#include "base/text.h"
#include "platform/internal/registry/tree.h"
#include "platform/internal/store/print_keys.h"
#include "platform/names.h"
#include "platform/spooler.h"

namespace platform {
namespace {

constexpr char kRecordSuffix[] = ".job";
constexpr char kDataSuffix[] = ".data";
constexpr char kNewSuffix[] = ".new";  // marks a record that is still being written
constexpr char16_t kKey[] = u"Job";

// Calls `field` for everything that is stored, with its lower-case name and the member.
template <typename Job, typename F>
void ForEachField(Job& job, F field) {
  field(u"printer", job.Printer);
  field(u"document", job.Document);
  field(u"statustext", job.StatusText);
  field(u"port", job.Port);
  field(u"state", job.State);
  field(u"size", job.Size);
  field(u"paused", job.Paused);
  field(u"unreachable", job.Unreachable);
  field(u"deleting", job.Deleting);
  field(u"restarting", job.Restarting);
  field(u"sent", job.Sent);
  field(u"ejected", job.Ejected);
}

std::string ToText(const JobRecord& job) {
  RegistryNode root;
  RegistryNode& node = root.Create(kKey);
  ForEachField(job, [&](const char16_t* name, const auto& value) {
    NamedRegistryValue& entry = node.Values[name];
    entry.Name = name;
    if constexpr (std::is_same_v<std::decay_t<decltype(value)>, std::u16string>)
      entry.Value = RegistryValue::Text(value);
    else if constexpr (sizeof value > sizeof(uint32_t))
      entry.Value = RegistryValue::Binary(&value, sizeof value);
    else
      entry.Value = RegistryValue::Dword(static_cast<uint32_t>(value));
  });
  return RegistryToText(root);
}

std::optional<JobRecord> FromText(uint32_t id, std::string_view text) {
  const ParsedRegistry parsed = RegistryFromText(text);
  const RegistryNode* const node = parsed.Root.Find(kKey);
  if (!node || parsed.Damaged) return std::nullopt;
  JobRecord job;
  job.Id = id;
  bool complete = true;
  ForEachField(job, [&](const char16_t* name, auto& value) {
    const auto found = node->Values.find(name);
    const RegistryValue stored =
        found == node->Values.end() ? RegistryValue() : found->second.Value;
    using Member = std::decay_t<decltype(value)>;
    if constexpr (std::is_same_v<Member, std::u16string>) {
      value = stored.AsText().value_or(u"");
    } else if constexpr (sizeof value > sizeof(uint32_t)) {
      if (stored.Data.size() == sizeof value)
        value = base::LoadLe<Member>(stored.Data.data());
      else
        complete = false;
    } else if (const auto number = stored.AsDword()) {
      value = static_cast<Member>(*number);
    } else {
      complete = false;
    }
  });
  complete = complete && job.State <= JobState::Starting;
  return complete ? std::optional(std::move(job)) : std::nullopt;
}

// The records of the jobs that this program has added.
class OwnJobs {
 public:
  void Add(const std::filesystem::path& record) {
    const std::lock_guard guard(FLock);
    FRecords.insert(record);
  }
  void Remove(const std::filesystem::path& record) {
    const std::lock_guard guard(FLock);
    FRecords.erase(record);
  }
  bool Has(const std::filesystem::path& record) {
    const std::lock_guard guard(FLock);
    return FRecords.contains(record);
  }

 private:
  std::mutex FLock;
  std::set<std::filesystem::path> FRecords;
};

// Never destroyed, because threads of the spooler may run longer than the program's main function.
OwnJobs& TheOwnJobs() {
  static OwnJobs& jobs = *new OwnJobs;
  return jobs;
}

// Returns a name for the port's lock files. It is different for each port.
std::string LockName(std::u16string_view port) {
  const std::string name = base::ToUtf8(FoldName(port));
  constexpr size_t kReadable = 40;
  std::string file;
  for (const char c : name.substr(0, kReadable))
    file += base::IsLower(c) || base::IsDigit(c) ? c : '_';
  return file + '-' + std::to_string(base::Crc32(0, name.data(), name.size()));
}

}  // namespace

JobStore::JobStore() : FFolder(base::RootFolder() / "spool") {}

std::filesystem::path JobStore::RecordPath(uint32_t id) const {
  return FFolder / (std::to_string(id) + kRecordSuffix);
}

std::filesystem::path JobStore::DataPath(uint32_t id) const {
  return FFolder / (std::to_string(id) + kDataSuffix);
}

std::filesystem::path JobStore::QueueLockPath(std::u16string_view port) const {
  return FFolder / "ports" / (LockName(port) + ".queue");
}

std::filesystem::path JobStore::DocumentLockPath(std::u16string_view port) const {
  return FFolder / "ports" / (LockName(port) + ".document");
}

base::FileLock JobStore::Lock() const {
  return base::FileLock(FFolder / "lock");
}

// Writes the record without syncing it to the disk. A job only has to survive the end of its
// program, for which the system's cache is sufficient.
void JobStore::Write(const JobRecord& job) const {
  const std::filesystem::path path = RecordPath(job.Id);
  const std::filesystem::path fresh = path.string() + kNewSuffix;
  errno = 0;
  std::ofstream file(fresh, std::ios::binary);
  file << ToText(job);
  file.close();
  if (!file)
    throw std::system_error(errno != 0 ? errno : EIO, std::generic_category(), fresh.string());
  std::filesystem::rename(fresh, path);
}

void JobStore::Add(JobRecord& job, const std::function<void()>& makeData) const {
  const base::FileLock lock = Lock();
  const std::filesystem::path counter = FFolder / "last";
  uint32_t last = 0;
  if (std::filesystem::exists(counter))
    last = base::ParseInteger<uint32_t>(base::ReadWholeFile(counter)).value_or(0);
  if (last == 0)  // the counter may have been lost while there are still jobs
    for (const uint32_t id : Ids()) last = id;
  job.Id = last + 1;
  std::ofstream(counter, std::ios::binary) << job.Id;
  makeData();
  TheOwnJobs().Add(RecordPath(job.Id));
  Write(job);
}

std::vector<uint32_t> JobStore::Ids() const {
  std::vector<uint32_t> ids;
  std::error_code error;
  std::filesystem::directory_iterator entry(FFolder, error);
  for (; !error && entry != std::filesystem::directory_iterator(); entry.increment(error)) {
    const std::filesystem::path file = entry->path().filename();
    if (file.extension() != kRecordSuffix) continue;
    if (const auto id = base::ParseInteger<uint32_t>(file.stem().native())) ids.push_back(*id);
  }
  std::sort(ids.begin(), ids.end());
  return ids;
}

std::optional<JobRecord> JobStore::Find(uint32_t id) const {
  try {
    return FromText(id, base::ReadWholeFile(RecordPath(id)));
  } catch (const std::system_error&) {
    return std::nullopt;
  }
}

bool JobStore::Exists(uint32_t id) const {
  std::error_code error;
  return std::filesystem::exists(RecordPath(id), error) || error;
}

bool JobStore::IsOwn(uint32_t id) const {
  return TheOwnJobs().Has(RecordPath(id));
}

bool JobStore::IsCalledOff(uint32_t id) const {
  const auto job = Find(id);
  return job ? platform::IsCalledOff(*job) : !Exists(id);
}

bool JobStore::Change(uint32_t id, const std::function<void(JobRecord&)>& change) const {
  const base::FileLock lock = Lock();
  auto job = Find(id);
  if (!job && Exists(id)) throw std::system_error(EIO, std::generic_category(), RecordPath(id));
  if (!job) return false;
  const JobRecord before = *job;
  change(*job);
  if (*job != before) Write(*job);
  return true;
}

void JobStore::Remove(uint32_t id) const {
  std::optional<base::FileLock> lock;
  try {
    lock = Lock();
  } catch (const std::system_error&) {  // without the lock, the job is still removed
  }
  RemoveFiles(id);
}

void JobStore::RemoveFiles(uint32_t id) const {
  std::error_code ignored;
  // The record is removed first, because data without a record is never printed.
  std::filesystem::remove(RecordPath(id), ignored);
  std::filesystem::remove(DataPath(id), ignored);
  TheOwnJobs().Remove(RecordPath(id));
}

void JobStore::Prepare() const {
  std::filesystem::create_directories(FFolder);
  std::filesystem::permissions(FFolder, std::filesystem::perms::owner_all);
  const base::FileLock lock = Lock();
  for (const uint32_t id : Ids()) {
    auto job = Find(id);
    // The program that writes the job keeps the data file locked until it ends.
    if (!job || job->State != JobState::Spooling || !base::FileLock::Try(DataPath(id))) continue;
    // An incomplete job cannot be printed, but it is kept so that its user notices.
    job->State = JobState::Broken;
    job->StatusText = u"The program ended before the job was complete.";
    Write(*job);
    std::filesystem::remove(DataPath(id));
  }
  std::error_code error;
  std::filesystem::directory_iterator entry(FFolder, error);
  for (; !error && entry != std::filesystem::directory_iterator(); entry.increment(error)) {
    std::filesystem::path record = entry->path();
    const bool isData = record.extension() == kDataSuffix;
    std::error_code ignored;
    // Records are written under the lock that is held here, so nobody is writing this one.
    if (record.extension() == kNewSuffix ||
        (isData && !std::filesystem::exists(record.replace_extension(kRecordSuffix), ignored)))
      std::filesystem::remove(entry->path(), ignored);
  }
}

std::u16string PortOfJob(const JobRecord& job) {
  return job.IsPrinting() ? job.Port : PortOfPrinter(job.Printer);
}

bool IsHeldBack(const JobRecord& job) {
  const bool hasBegun = job.State == JobState::Printing || job.State == JobState::Ending;
  return !hasBegun && (job.Paused || IsPrinterPaused(job.Printer));
}

bool IsCalledOff(const JobRecord& job) {
  return job.Deleting || job.Restarting || IsHeldBack(job);
}

uint32_t StatusOf(const JobRecord& job) {
  uint32_t status = 0;
  switch (job.State) {
    case JobState::Spooling:
      status = JOB_STATUS_SPOOLING;
      break;
    case JobState::Queued:
      break;
    case JobState::Starting:
    case JobState::Printing:
    case JobState::Ending:
      status = JOB_STATUS_PRINTING;
      break;
    case JobState::Broken:
      status = JOB_STATUS_ERROR;
      break;
  }
  if (job.Paused) status |= JOB_STATUS_PAUSED;
  if (job.IsOffline()) status |= JOB_STATUS_OFFLINE;
  if (job.Deleting) status |= JOB_STATUS_DELETING;
  if (job.Restarting) status |= JOB_STATUS_RESTART;
  if (job.Sent) status |= JOB_STATUS_COMPLETE;
  if (job.Ejected) status |= JOB_STATUS_PRINTED;
  return status;
}

std::vector<JobRecord> JobsOfPrinter(std::u16string_view printer) {
  const JobStore store;
  std::vector<JobRecord> jobs;
  for (const uint32_t id : store.Ids())
    if (auto job = store.Find(id); job && SameName(job->Printer, printer))
      jobs.push_back(std::move(*job));
  return jobs;
}

}  // namespace platform
