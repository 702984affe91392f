#include "plugins/output/spooler/job_list.h"

#include <QTimer>

#include "common/text/translate.h"
#include "platform/printer_handle.h"

namespace orv {
namespace {

using namespace std::chrono_literals;
using namespace platform;

TJobList::TJobs ReadJobs() {
  const std::vector<SpoolerJob> queued = SpoolerJobs();
  if (queued.empty()) return {};
  const std::vector<DirectPrinter> printers = DirectPrinters();
  TJobList::TJobs jobs;
  for (const SpoolerJob& job : queued) {
    const auto printer = std::ranges::find(printers, job.Printer, &DirectPrinter::Name);
    const bool isDirect = printer != printers.end();
    jobs.push_back({job, QString::fromStdU16String(isDirect ? printer->Comment : job.Printer),
                    isDirect && printer->Paused});
  }
  return jobs;
}

bool HasActiveJob(const TJobList::TJobs& jobs) {
  return !std::ranges::all_of(jobs, &TQueuedJob::IsBroken);
}

const TQueuedJob* Find(const TJobList::TJobs& jobs, uint32_t id) {
  const auto found = std::ranges::find(jobs, id, &TQueuedJob::Id);
  return found == jobs.end() ? nullptr : &*found;
}

}  // namespace

QString TQueuedJob::StateText() const {
  if (Status & JOB_STATUS_DELETING) return Tr("Being deleted");
  if (IsBroken()) return Tr("Failed");
  const bool isGoingOut = (Status & JOB_STATUS_PRINTING) && ReasonText().isEmpty();
  return isGoingOut ? Tr("Being sent") : Tr("Waiting");
}

QString TQueuedJob::ReasonText() const {
  if (IsReasonToWait(StatusText))
    return Tr(QString::fromStdU16String(StatusText).toUtf8().constData());
  if (IsHeld && !(Status & JOB_STATUS_PRINTING)) return Tr("The device is paused or disabled.");
  return Status & JOB_STATUS_OFFLINE ? Tr("The printer cannot be reached.") : QString();
}

// Starts a new poller. This also discards an answer of the old one that does not contain the latest
// change yet.
void TJobList::Watch() {
  FPoller = std::make_unique<TPoller>(HasActiveJob(FJobs) ? 200ms : 2000ms, ReadJobs,
                                      [this](const TJobs& jobs) { Take(jobs); });
}

void TJobList::StopWatching() {
  FPoller.reset();
  FDoubtful.clear();
}

void TJobList::Add(const TQueuedJob& job) {
  FJobs.push_back(job);
  Watch();
  emit Changed();
}

void TJobList::Control(const SpoolerJob& job, JobControl control) {
  // An error is ignored, because it means that the job has ended, which the next poll will show.
  SetJobW(PrinterHandleGuard(job.Printer.c_str()).Get(), job.Id, 0, nullptr, control);
  // Clears the error of a restarted job. The job may end or fail again before the list shows it as
  // running.
  for (TQueuedJob& known : FJobs)
    if (known.Id == job.Id && control == JOB_CONTROL_RESTART) known.Status &= ~JOB_STATUS_ERROR;
  Watch();
}

void TJobList::Take(const TJobs& jobs) {
  if (jobs == FJobs) return;
  const TJobs before = std::exchange(FJobs, jobs);
  if (HasActiveJob(before) != HasActiveJob(jobs)) Watch();
  for (const TQueuedJob& job : before) {
    const TQueuedJob* const now = Find(jobs, job.Id);
    if (!job.IsBroken() && (!now || now->IsBroken())) emit JobEnded(job);
  }
  for (const TQueuedJob& job : jobs) {
    const TQueuedJob* const known = Find(before, job.Id);
    if (job.IsBroken() && !(known && known->IsBroken())) emit JobBroke(job);
    if (!job.IsHeldUp())
      FDoubtful.erase(job.Id);
    else if (!known && !job.IsOwn)
      ReportIfItLasts(job.Id);
    else if (!(known && known->IsHeldUp()))
      emit JobHeldUp(job);
  }
  emit Changed();
}

// The reason why a job waits may have been stored when its program ended, for example last evening.
// The job may be printed right now.
void TJobList::ReportIfItLasts(uint32_t id) {
  FDoubtful.insert(id);
  QTimer::singleShot(3s, this, [this, id] {
    const TQueuedJob* const job = FDoubtful.erase(id) > 0 ? Find(FJobs, id) : nullptr;
    if (job) emit JobHeldUp(*job);
  });
}

}  // namespace orv
