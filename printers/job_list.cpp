#include "printers/job_list.h"

#include <QAction>
#include <QLocale>

#include "common/text/translate.h"
#include "packages/framework/translation/language.h"

namespace orv::printers {
namespace {

using namespace platform;

QString StateOf(const TJobEntry& job) {
  // Only the first matching state is shown, so the most important ones come first.
  constexpr std::pair<uint32_t, const char*> kStates[] = {
      {JOB_STATUS_DELETING, N_("Being deleted")},
      {JOB_STATUS_PAUSED, N_("Paused")},
      {JOB_STATUS_ERROR, N_("Failed")},
      {JOB_STATUS_OFFLINE, N_("Waiting for the printer")},
      {JOB_STATUS_SPOOLING, N_("Being written")},
      {JOB_STATUS_PRINTING, N_("Now printing")},
      {JOB_STATUS_PRINTED | JOB_STATUS_COMPLETE, N_("Printed")}};
  const uint32_t status = job.Status | (job.IsHeldUp() ? uint32_t{JOB_STATUS_OFFLINE} : 0);
  const auto state = std::ranges::find_if(kStates, [&](auto row) { return status & row.first; });
  const QString text = Tr(state == std::end(kStates) ? N_("Waiting") : state->second);
  if (status & JOB_STATUS_DELETING) return text;
  if (!job.StatusText.isEmpty()) return text + u'\n' + Tr(job.StatusText.toUtf8().constData());
  if (status & JOB_STATUS_OFFLINE)
    return text + u'\n' + Tr("It cannot be reached. Test its port on the page \"Ports\".");
  return text;
}

}  // namespace

TJobList::TJobList(QWidget* parent)
    : TListPanel({N_("Job"), N_("Document"), N_("Size"), N_("Status")}, N_("No job is waiting."),
                 parent) {
  const auto control = [this](JobControl kind) {
    return [=, this] { Control(Selected().toUInt(), kind); };
  };
  const auto isPaused = [this](bool paused) {
    return [=, this] {
      return SelectedJob() && bool(SelectedJob()->Status & JOB_STATUS_PAUSED) == paused;
    };
  };
  AddCommand("pauseJob", N_("Pause"), "media-playback-pause", control(JOB_CONTROL_PAUSE),
             isPaused(false));
  AddCommand("resumeJob", N_("Resume"), "media-playback-start", control(JOB_CONTROL_RESUME),
             isPaused(true));
  AddCommand("restartJob", N_("Restart"), "view-refresh", control(JOB_CONTROL_RESTART));
  AddCommand("deleteJob", N_("Delete"), "edit-delete", [this] {
    const uint32_t job = Selected().toUInt();
    if (ConfirmDeletion(N_("Delete job %1?"))) Control(job, JOB_CONTROL_DELETE);
  })->setShortcut(QKeySequence::Delete);
}

void TJobList::ShowJobsOf(const QString& printer) {
  FPrinter = printer;
  FJobs = ListJobs(printer);
  const QLocale locale(GetCurrentLanguage());
  QList<QStringList> rows;
  for (const TJobEntry& job : FJobs)
    rows.append({QString::number(job.Id), job.Document,
                 locale.formattedDataSize(static_cast<qint64>(job.Size)), StateOf(job)});
  SetRows(rows);
}

const TJobEntry* TJobList::SelectedJob() const {
  const auto job = std::ranges::find(FJobs, Selected().toUInt(), &TJobEntry::Id);
  return job == FJobs.end() ? nullptr : &*job;
}

void TJobList::Control(uint32_t job, JobControl control) {
  Report(this, ControlJob(FPrinter, job, control), N_("The job cannot be changed."));
  ShowJobsOf(FPrinter);
}

}  // namespace orv::printers
