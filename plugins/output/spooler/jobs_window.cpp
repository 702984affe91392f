#include "plugins/output/spooler/jobs_window.h"

#include <QAction>
#include <QFileInfo>
#include <QHeaderView>
#include <QToolBar>
#include <QTreeWidget>
#include <QVBoxLayout>

#include "common/text/translate.h"
#include "packages/framework/controls/command.h"
#include "packages/framework/controls/roomy_cells.h"
#include "packages/framework/translation/texts.h"
#include "plugins/output/shared/editing_keys.h"

namespace orv {
namespace {

constexpr int kJobIdRole = Qt::UserRole;

class TJobsView : public TKeepsEditingKeys<QTreeWidget> {
 public:
  // The window is small, because there are seldom any waiting jobs.
  QSize sizeHint() const override { return {600, 6 * fontMetrics().height()}; }
};

uint32_t JobIdOf(const QTreeWidgetItem& row) {
  return row.data(0, kJobIdRole).toUInt();
}

void Fill(QTreeWidgetItem& row, const TQueuedJob& job) {
  const QStringList cells{job.DeviceName,
                          QFileInfo(QString::fromStdU16String(job.Document)).fileName(),
                          QLocale().formattedDataSize(static_cast<qint64>(job.Size), 1),
                          job.StateText(), job.ReasonText()};
  for (int column = 0; column < cells.size(); ++column) row.setText(column, cells[column]);
  row.setData(0, kJobIdRole, job.Id);
}

}  // namespace

TfrmSpooler::TfrmSpooler(TJobList& jobs, QWidget* parent)
    : TfrmDock("frmSpooler", N_("Spooler"), parent), FJobs(jobs), FView(new TJobsView) {
  FRestart = MakeAction(*this, {.Name = "actRestartJob",
                                .Caption = N_("Restart"),
                                .Hint = N_("Send the failed job again from its first label"),
                                .IconName = "view-refresh",
                                .Execute = [this] { RestartSelected(); }});
  FDelete = MakeAction(*this, {.Name = "actDeleteJob",
                               .Caption = N_("Delete"),
                               .Hint = N_("Delete what has not been sent of the job"),
                               .IconName = "edit-delete",
                               .Execute = [this] { DeleteSelected(); }});
  auto* const buttons = new QToolBar;
  buttons->setToolButtonStyle(Qt::ToolButtonTextBesideIcon);
  buttons->setIconSize({16, 16});
  buttons->addActions({FRestart, FDelete});

  FView->setRootIsDecorated(false);
  FView->setSelectionMode(QAbstractItemView::ExtendedSelection);
  FView->setContextMenuPolicy(Qt::ActionsContextMenu);
  FView->addActions({FRestart, FDelete});
  FView->setItemDelegate(new TRoomyCells(FView));
  FView->header()->setSectionResizeMode(QHeaderView::ResizeToContents);

  setWidget(new QWidget);
  auto* const layout = new QVBoxLayout(widget());
  layout->setContentsMargins({});
  layout->setSpacing(0);
  layout->addWidget(buttons);
  layout->addWidget(FView);

  KeepTranslated(*this, "jobs", [this] {
    FView->setHeaderLabels({Tr("Device"), Tr("Document"), Tr("Size"), Tr("State"), Tr("Reason")});
    ShowJobs();
  });
  connect(&jobs, &TJobList::Changed, this, &TfrmSpooler::ShowJobs);
  connect(FView, &QTreeWidget::itemSelectionChanged, this, &TfrmSpooler::UpdateActions);
}

// Updates the list. Each job keeps its row, so that the selection remains.
void TfrmSpooler::ShowJobs() {
  const TJobList::TJobs& jobs = FJobs.Jobs();
  for (int index = FView->topLevelItemCount() - 1; index >= 0; --index) {
    QTreeWidgetItem* const row = FView->topLevelItem(index);
    if (std::ranges::count(jobs, JobIdOf(*row), &TQueuedJob::Id) == 0) delete row;
  }
  int index = 0;
  for (const TQueuedJob& job : jobs) {
    const QTreeWidgetItem* const row = FView->topLevelItem(index);
    if (!row || JobIdOf(*row) != job.Id) FView->insertTopLevelItem(index, new QTreeWidgetItem);
    Fill(*FView->topLevelItem(index++), job);
  }
  UpdateActions();
}

void TfrmSpooler::UpdateActions() {
  const TJobList::TJobs selected = SelectedJobs();
  FDelete->setEnabled(!selected.empty());
  FRestart->setEnabled(std::ranges::any_of(selected, &TQueuedJob::IsBroken));
}

TJobList::TJobs TfrmSpooler::SelectedJobs() const {
  TJobList::TJobs selected;
  for (const QTreeWidgetItem* const row : FView->selectedItems()) {
    const auto job = std::ranges::find(FJobs.Jobs(), JobIdOf(*row), &TQueuedJob::Id);
    if (job != FJobs.Jobs().end()) selected.push_back(*job);
  }
  // Sorts the jobs by their number. Otherwise they would be restarted in the order in which the
  // user has selected them.
  std::ranges::sort(selected, {}, &TQueuedJob::Id);
  return selected;
}

void TfrmSpooler::DeleteSelected() {
  for (const TQueuedJob& job : SelectedJobs()) FJobs.Control(job, platform::JOB_CONTROL_DELETE);
}

void TfrmSpooler::RestartSelected() {
  for (const TQueuedJob& job : SelectedJobs())
    if (job.IsBroken()) FJobs.Control(job, platform::JOB_CONTROL_RESTART);
}

}  // namespace orv
