// The list of the jobs in a printer's queue.
#pragma once

#include "printers/list_panel.h"
#include "printers/spooler_client.h"

namespace orv::printers {

class TJobList : public TListPanel {
 public:
  explicit TJobList(QWidget* parent);

  // Shows the printer's queue; an empty name shows an empty list.
  void ShowJobsOf(const QString& printer);

 private:
  // Returns null when no job is selected.
  const TJobEntry* SelectedJob() const;
  void Control(uint32_t job, platform::JobControl control);

  QString FPrinter;
  std::vector<TJobEntry> FJobs;
};

}  // namespace orv::printers
