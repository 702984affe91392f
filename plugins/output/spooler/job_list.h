// The jobs in the platform's spooler for the native devices and for our driver's printers,
// including those of earlier sessions and of other programs. They are watched in a separate thread.
#pragma once

#include <QObject>
#include <set>

#include "platform/direct_printers.h"
#include "platform/spooler.h"
#include "plugins/output/shared/poller.h"

namespace orv {

struct TQueuedJob : platform::SpoolerJob {
  QString DeviceName;
  bool IsHeld = false;  // whether its device is paused or disabled

  bool IsBroken() const { return Status & platform::JOB_STATUS_ERROR; }
  // The job's state as a text for the user.
  QString StateText() const;
  // Returns the reason why the job is not being printed, as a text for the user. Empty if there is
  // none.
  QString ReasonText() const;

  // Returns whether the job is waiting for a reason that may require the user's attention.
  bool IsHeldUp() const { return !IsBroken() && !ReasonText().isEmpty(); }

  bool operator==(const TQueuedJob&) const = default;
};

class TJobList : public QObject {
  Q_OBJECT

 public:
  using TJobs = std::vector<TQueuedJob>;

  // The jobs as last seen in the spooler, in the order in which they came.
  const TJobs& Jobs() const { return FJobs; }

  // Reads the spooler's jobs at once, and from then on regularly.
  void Watch();
  void StopWatching();
  // Adds a job that this program has queued. The job may already be finished before the spooler's
  // list is read again.
  void Add(const TQueuedJob& job);
  void Control(const platform::SpoolerJob& job, platform::JobControl control);

 signals:
  void Changed();
  // The job was printed or deleted, or it has failed. JobBroke also reports a failed job.
  void JobEnded(const orv::TQueuedJob& job);
  void JobBroke(const orv::TQueuedJob& job);
  void JobHeldUp(const orv::TQueuedJob& job);

 private:
  void Take(const TJobs& jobs);
  void ReportIfItLasts(uint32_t id);

  TJobs FJobs;
  std::set<uint32_t> FDoubtful;  // jobs whose reason for waiting may be out of date
  std::unique_ptr<TPoller> FPoller;
};

}  // namespace orv
