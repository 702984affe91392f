#include "printers/printers_window.h"

#include <QCloseEvent>
#include <QLabel>
#include <QSplitter>
#include <QTabWidget>
#include <QTimer>
#include <QVBoxLayout>

#include "common/text/translate.h"
#include "packages/framework/printing/interrupted_job.h"
#include "printers/job_list.h"
#include "printers/port_list.h"
#include "printers/printer_list.h"

namespace orv::printers {

TPrintersWindow::TPrintersWindow() {
  setWindowTitle(Tr("Label printers"));
  auto* const tabs = new QTabWidget(this);
  auto* const split = new QSplitter(Qt::Vertical, tabs);
  auto* const printers = new TPrinterList(split);
  auto* const jobs = new TJobList(split);
  auto* const ports = new TPortList(tabs);
  split->setChildrenCollapsible(false);
  tabs->addTab(split, Tr("&Printers and jobs"));
  tabs->addTab(ports, Tr("P&orts"));
  auto* const note = new QLabel(
      Tr("Waiting jobs are printed only while this window or the label designer is open."), this);
  note->setWordWrap(true);
  auto* const layout = new QVBoxLayout(this);
  layout->addWidget(tabs, 1);
  layout->addWidget(note);
  resize(sizeHint().expandedTo(QSize(62, 36) * fontMetrics().height()));

  const auto showJobs = [=] { jobs->ShowJobsOf(printers->Selected()); };
  const auto refresh = [=] {
    if (tabs->currentWidget() == ports) return ports->Refresh();
    printers->Refresh();
    showJobs();
  };
  connect(printers, &TListPanel::SelectionChanged, jobs, showJobs);
  connect(tabs, &QTabWidget::currentChanged, ports, refresh);
  // The lists are updated regularly, because other programs can add jobs and ports, and the spooler
  // does not report that.
  auto* const timer = new QTimer(this);
  connect(timer, &QTimer::timeout, ports, refresh);
  timer->start(std::chrono::milliseconds(500));
  ports->Refresh();
  refresh();
}

void TPrintersWindow::closeEvent(QCloseEvent* event) {
  event->setAccepted(MayInterruptJob(this, windowTitle()));
}

}  // namespace orv::printers
