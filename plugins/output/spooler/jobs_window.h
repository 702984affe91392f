// The window of the "Spooler" command. It lists the jobs that have not yet been sent, with the
// reasons.
#pragma once

#include "packages/framework/forms/dock_form.h"
#include "plugins/output/spooler/job_list.h"

class QTreeWidget;

namespace orv {

class TfrmSpooler : public TfrmDock {
 public:
  // `jobs` must outlive the window.
  TfrmSpooler(TJobList& jobs, QWidget* parent);

 private:
  void ShowJobs();
  void UpdateActions();
  TJobList::TJobs SelectedJobs() const;
  void DeleteSelected();
  void RestartSelected();

  TJobList& FJobs;
  QTreeWidget* FView;
  QAction* FRestart;
  QAction* FDelete;
};

}  // namespace orv
