#include "packages/framework/printing/interrupted_job.h"

#include "common/text/translate.h"
#include "packages/framework/forms/task_dialog.h"
#include "platform/spooler.h"

namespace orv {

// Asks only if a job is being sent. Jobs that are still waiting are not affected by closing the
// program. An interrupted one is not resumed automatically, because its first labels would be
// printed twice.
bool MayInterruptJob(QWidget* parent, const QString& title) {
  if (!platform::IsSendingJob()) return true;
  const TTaskDialog question{
      .Title = title,
      .Content = Tr("A job is still being sent to its printer. If you close the program now, the "
                    "job may stop halfway. It then waits in the spooler until you restart or "
                    "delete it. Do you want to close the program?"),
      .Icon = QMessageBox::Warning,
      .Buttons = QMessageBox::Yes | QMessageBox::No,
      .DefaultButton = QMessageBox::No};
  return ShowTaskDialog(parent, question) == TModalResult::mrYes;
}

}  // namespace orv
