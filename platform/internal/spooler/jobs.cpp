#include <system_error>

#include "platform/internal/service/job_printer.h"
#include "platform/internal/service/service.h"
#include "platform/internal/spooler/open_printer.h"
#include "platform/internal/store/info_buffer.h"
#include "platform/internal/store/job_store.h"
#include "platform/internal/store/print_keys.h"
#include "platform/names.h"
#include "platform/spooler.h"

namespace platform {
namespace {

JOB_INFO_1 Describe(const JobRecord& job, uint32_t position, InfoBuffer& out) {
  return {job.Id,
          out.Text(job.Printer),
          out.Text(job.Document),
          out.Text(u"RAW"),
          job.StatusText.empty() ? nullptr : out.Text(job.StatusText),
          StatusOf(job),
          position,
          job.Size};
}

// Returns the job's record. If it is not one of the printer's jobs, returns nullopt and sets the
// last error.
std::optional<JobRecord> FindJob(Handle printer, uint32_t jobId) {
  const std::u16string name = PrinterOf(printer);
  if (name.empty()) return std::nullopt;
  auto job = JobStore().Find(jobId);
  if (job && SameName(job->Printer, name)) return job;
  SetLastError(ERROR_INVALID_PARAMETER);
  return std::nullopt;
}

// Calls `work` with the job that a program is writing through this handle.
template <typename F>
bool WithWrittenJob(Handle printer, F work) {
  const auto open = FindOpenPrinter(printer);
  if (!open) return false;
  const std::lock_guard guard(open->JobLock);
  if (!open->Job) return Fail(ERROR_SPL_NO_STARTDOC);
  return work(open->Job);
}

void Control(JobRecord& job, uint32_t control) {
  switch (control) {
    case JOB_CONTROL_PAUSE:
      job.Paused = true;
      break;
    case JOB_CONTROL_RESUME:
      job.Paused = false;
      break;
    case JOB_CONTROL_RESTART:
      job.StatusText.clear();
      if (job.IsPrinting()) job.Restarting = true;
      if (job.State == JobState::Broken) job.State = JobState::Queued;
      break;
    case JOB_CONTROL_DELETE:
      job.Deleting = true;
      break;
    case JOB_CONTROL_SENT_TO_PRINTER:
      job.Sent = true;
      break;
    case JOB_CONTROL_LAST_PAGE_EJECTED:
      job.Ejected = true;
      break;
    default:
      break;
  }
}

}  // namespace

uint32_t StartDocPrinterW(Handle printer, uint32_t level, const DOC_INFO_1* document) {
  const std::u16string name = PrinterOf(printer);
  const auto open = name.empty() ? nullptr : FindOpenPrinter(printer);
  if (!open) return 0;
  uint32_t error = ERROR_SUCCESS;
  const std::lock_guard guard(open->JobLock);
  if (level != 1)
    error = ERROR_INVALID_LEVEL;
  else if (!document || open->Job)
    error = open->Job ? ERROR_BUSY : ERROR_INVALID_PARAMETER;
  else if (!View(document->pDatatype).empty() && !SameName(document->pDatatype, u"RAW"))
    error = ERROR_INVALID_DATATYPE;
  else if (!View(document->pOutputFile).empty())
    error = ERROR_NOT_SUPPORTED;
  if (error != ERROR_SUCCESS) return Fail(error);

  WrittenJob job;
  job.Record.Printer = name;
  job.Record.Document = View(document->pDocName);
  try {
    const JobStore store;
    store.Add(job.Record,
              [&] { job.Data = std::make_unique<SpoolFile>(store.DataPath(job.Record.Id)); });
  } catch (const std::system_error& failure) {
    return Fail(ErrorOf(failure));
  }
  return open->Job.emplace(std::move(job)).Record.Id;
}

bool WritePrinter(Handle printer, const void* data, uint32_t size, uint32_t* written) {
  if (written) *written = 0;
  return WithWrittenJob(printer, [&](std::optional<WrittenJob>& job) {
    if (!data && size > 0) return Fail(ERROR_INVALID_PARAMETER);
    try {
      job->Data->Write(data, size);
    } catch (const std::system_error& failure) {
      job->Failed = true;
      return Fail(ErrorOf(failure));
    }
    if (written) *written = size;
    return true;
  });
}

bool EndDocPrinter(Handle printer) {
  const bool queued = WithWrittenJob(printer, [](std::optional<WrittenJob>& open) {
    const WrittenJob job = std::move(*open);
    open.reset();
    const JobStore store;
    try {
      if (job.Failed) throw std::system_error(ENOSPC, std::generic_category());
      const bool stored = store.Change(job.Record.Id, [&](JobRecord& record) {
        // The file is unlocked only now. Otherwise another program could assume that this one has
        // died.
        job.Data->Finish();
        record.Size = job.Data->Size();
        record.State = JobState::Queued;
      });
      if (!stored) return Fail(ERROR_PRINT_CANCELLED);  // the job was deleted
    } catch (const std::system_error& failure) {
      store.Remove(job.Record.Id);
      return Fail(ErrorOf(failure));
    }
    return true;
  });
  if (queued) SpoolerService::Get()->Wake(PortOfPrinter(PrinterOf(printer)));
  return queued;
}

bool AbortPrinter(Handle printer) {
  return WithWrittenJob(printer, [](std::optional<WrittenJob>& job) {
    JobStore().Remove(job->Record.Id);
    job.reset();
    return true;
  });
}

bool EnumJobsW(Handle printer, void* buffer, uint32_t size, uint32_t* needed, uint32_t* returned) {
  if (returned) *returned = 0;
  const std::u16string name = PrinterOf(printer);
  if (name.empty()) return false;
  const std::vector<JobRecord> jobs = JobsOfPrinter(name);
  auto out = InfoBuffer::For<JOB_INFO_1>(buffer, size, jobs.size());
  for (size_t i = 0; i < jobs.size(); ++i)
    out.Put(i, Describe(jobs[i], static_cast<uint32_t>(i + 1), out));
  if (!out.Finish(needed)) return false;
  if (returned) *returned = static_cast<uint32_t>(jobs.size());
  return true;
}

bool GetJobW(Handle printer, uint32_t jobId, uint32_t level, void* buffer, uint32_t size,
             uint32_t* needed) {
  if (level != 1) return Fail(ERROR_INVALID_LEVEL);
  const auto job = FindJob(printer, jobId);
  if (!job) return false;
  auto out = InfoBuffer::For<JOB_INFO_1>(buffer, size, 1);
  out.Put(0, Describe(*job, 0, out));
  return out.Finish(needed);
}

bool IsJobDeleted(uint32_t jobId) {
  if (IsDroppedHere(jobId)) return true;
  if (!JobStore().IsCalledOff(jobId)) return false;
  // The monitor stops now, even if a paused job is resumed before the spooler looks.
  GiveUpHere(jobId);
  return true;
}

bool SetJobW(Handle printer, uint32_t jobId, uint32_t level, const JOB_INFO_1* info,
             uint32_t control) {
  if (level > 1) return Fail(ERROR_INVALID_LEVEL);
  if (level == 1 && (!info || info->Position != 0)) return Fail(ERROR_INVALID_PARAMETER);
  const auto job = FindJob(printer, jobId);
  if (!job) return false;
  // If a part of the job was lost, the monitor may still report it as printed. So only its request
  // for a restart counts.
  if (control != JOB_CONTROL_RESTART && IsIncompleteHere(jobId)) control = 0;
  bool waits = false;
  try {
    const bool there = JobStore().Change(jobId, [&](JobRecord& record) {
      if (level == 1) record.StatusText = View(info->pStatus);
      Control(record, control);
      waits = !record.IsPrinting();
    });
    if (!there) return Fail(ERROR_INVALID_PARAMETER);
  } catch (const std::system_error& failure) {
    if (control != JOB_CONTROL_DELETE) return Fail(ErrorOf(failure));
    // A full disk takes no changes, but the job can still be removed. This also stops its printing.
    JobStore().Remove(jobId);
    if (JobStore().Exists(jobId)) return Fail(ErrorOf(failure));
  }
  if (control == JOB_CONTROL_DELETE && waits) JobStore().Remove(jobId);
  if (control == JOB_CONTROL_DELETE || control == JOB_CONTROL_RESUME ||
      control == JOB_CONTROL_RESTART)
    SpoolerService::Get()->Wake(PortOfJob(*job));
  return true;
}

}  // namespace platform
