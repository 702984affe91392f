// The jobs of the native devices and of our drivers' printers as the platform's spooler has them,
// watched off the thread of the user interface. Those of earlier runs and of other programs are
// among them.
#pragma once

#include <QObject>

#include "platform/direct_printers.h"
#include "platform/spooler.h"
#include "plugins/output/shared/poller.h"

namespace orv {

struct TQueuedJob : platform::SpoolerJob {
  QString DeviceName;
  bool IsHeld = false;  // its device is paused or disabled

  bool IsBroken() const { return Status & platform::JOB_STATUS_ERROR; }
  // Both for the user. The reason is empty where nothing holds the job up.
  QString StateText() const;
  QString ReasonText() const;

  // Something that the user may have to see to.
  bool IsHeldUp() const { return !IsBroken() && !ReasonText().isEmpty(); }

  bool operator==(const TQueuedJob&) const = default;
};

class TJobList : public QObject {
  Q_OBJECT

 public:
  using TJobs = std::vector<TQueuedJob>;

  // As last seen, in the order in which they came.
  const TJobs& Jobs() const { return FJobs; }

  // Looks at once, and from then on regularly.
  void Watch();
  void StopWatching();
  // For a job that this program has queued, which may be gone before it is ever seen.
  void Add(const TQueuedJob& job);
  void Control(const platform::SpoolerJob& job, platform::JobControl control);

 signals:
  void Changed();
  // It is printed, deleted or broken.
  void JobEnded(const orv::TQueuedJob& job);
  void JobBroke(const orv::TQueuedJob& job);
  void JobHeldUp(const orv::TQueuedJob& job);

 private:
  void Take(const TJobs& jobs);

  TJobs FJobs;
  std::unique_ptr<TPoller> FPoller;
};

}  // namespace orv
