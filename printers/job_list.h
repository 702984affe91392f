// The queue of one printer.
#pragma once

#include "printers/list_panel.h"
#include "printers/spooler_client.h"

namespace orv::printers {

class TJobList : public TListPanel {
 public:
  explicit TJobList(QWidget* parent);

  // With an empty name the list is empty.
  void ShowJobsOf(const QString& printer);

 private:
  // Null when none is selected.
  const TJobEntry* SelectedJob() const;
  void Control(uint32_t job, platform::JobControl control);

  QString FPrinter;
  std::vector<TJobEntry> FJobs;
};

}  // namespace orv::printers
