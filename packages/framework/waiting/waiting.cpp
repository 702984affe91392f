#include "packages/framework/waiting/waiting.h"

#include <QApplication>
#include <QDialogButtonBox>
#include <QEventLoop>
#include <QFileInfo>
#include <QKeyEvent>
#include <QLabel>
#include <QProgressBar>
#include <QTimer>
#include <QVBoxLayout>

#include "common/text/translate.h"
#include "packages/framework/forms/showing_errors.h"

namespace orv {

namespace {

// Closing this window cancels the task, if that is possible.
class TProgressWindow : public QWidget {
 public:
  TProgressWindow(QWidget* parent, const TWait& wait)
      : QWidget(parent, Qt::Dialog), FCanCancel(wait.Cancelled) {
    setObjectName("frmWait");
    setWindowTitle(Tr("Please wait"));
    setWindowModality(Qt::ApplicationModal);
    auto* const bar = new QProgressBar;
    bar->setRange(0, 0);
    bar->setMinimumWidth(300);
    auto* const column = new QVBoxLayout(this);
    column->setSizeConstraint(QLayout::SetFixedSize);
    column->addWidget(new QLabel(Tr(wait.Text)));
    column->addWidget(bar);
    if (FCanCancel) {
      auto* const buttons = new QDialogButtonBox(QDialogButtonBox::Cancel);
      connect(buttons, &QDialogButtonBox::rejected, this, &QWidget::close);
      column->addWidget(buttons);
    } else {
      setWindowFlags(Qt::Dialog | Qt::CustomizeWindowHint | Qt::WindowTitleHint);
    }
    adjustSize();
    if (parent) move(parent->geometry().center() - rect().center());
  }

  void Exec() {
    show();
    FLoop.exec();
  }
  void End() { FLoop.quit(); }

 protected:
  void closeEvent(QCloseEvent* event) override { FCanCancel ? End() : event->ignore(); }
  void keyPressEvent(QKeyEvent* event) override {
    if (event->matches(QKeySequence::Cancel)) close();
  }

 private:
  const bool FCanCancel;
  QEventLoop FLoop;
};

}  // namespace

bool ShowWait(const TWait& wait, const std::function<bool()>& isDone) {
  QWidget* const dialog = QApplication::activeModalWidget();
  TProgressWindow window(dialog ? dialog : QApplication::activeWindow(), wait);
  const TCursorOverride cursor(Qt::BusyCursor);
  bool hasEnded = false;
  QTimer poll;
  QObject::connect(&poll, &QTimer::timeout, [&] {
    hasEnded = isDone();
    if (hasEnded) window.End();
  });
  poll.start(20);
  window.Exec();
  return hasEnded;
}

bool FileExists(const QString& path) {
  return AwaitWorker(kReadingFile, [path] { return QFileInfo::exists(path); }).get();
}

bool Attempt(QWidget* parent, const std::function<void()>& work) {
  bool isDone = false;
  RunShowingErrors(parent, [&] {
    const TCursorOverride cursor(Qt::WaitCursor);
    work();
    isDone = true;
  });
  return isDone;
}

}  // namespace orv
