#include "packages/framework/waiting/waiting.h"

#include <QApplication>
#include <QDialogButtonBox>
#include <QEventLoop>
#include <QFileInfo>
#include <QKeyEvent>
#include <QLabel>
#include <QProgressBar>
#include <QThreadPool>
#include <QTimer>
#include <QVBoxLayout>
#include <future>

#include "common/text/translate.h"
#include "model/document/database/waiter.h"
#include "packages/framework/forms/task_dialog.h"

namespace orv {

using namespace std::chrono_literals;

namespace {

// Closing it in any way ends its event loop.
class TWaitWindow : public QWidget {
 public:
  TWaitWindow(QWidget* parent, const QString& text) : QWidget(parent, Qt::Dialog) {
    setObjectName("frmWait");
    setWindowTitle(Tr("Please wait"));
    setWindowModality(Qt::ApplicationModal);
    auto* const bar = new QProgressBar;
    bar->setRange(0, 0);
    bar->setMinimumWidth(300);
    auto* const buttons = new QDialogButtonBox(QDialogButtonBox::Cancel);
    connect(buttons, &QDialogButtonBox::rejected, this, &QWidget::close);
    auto* const column = new QVBoxLayout(this);
    column->setSizeConstraint(QLayout::SetFixedSize);
    column->addWidget(new QLabel(text));
    column->addWidget(bar);
    column->addWidget(buttons);
    adjustSize();
    if (parent) move(parent->geometry().center() - rect().center());
  }

  void Exec() {
    show();
    FLoop.exec();
  }

 protected:
  void closeEvent(QCloseEvent*) override { FLoop.quit(); }
  void keyPressEvent(QKeyEvent* event) override {
    if (event->matches(QKeySequence::Cancel)) close();
  }

 private:
  QEventLoop FLoop;
};

}  // namespace

bool WaitUntil(const char* text, const std::function<bool()>& isDone) {
  QWidget* const dialog = QApplication::activeModalWidget();
  TWaitWindow window(dialog ? dialog : QApplication::activeWindow(), Tr(text));
  const TCursorOverride cursor(Qt::BusyCursor);
  bool hasEnded = false;
  QTimer poll;
  QObject::connect(&poll, &QTimer::timeout, [&] {
    hasEnded = isDone();
    if (hasEnded) window.close();
  });
  poll.start(20);
  window.Exec();
  return hasEnded;
}

bool FileExists(const QString& path) {
  auto check =
      std::make_shared<std::packaged_task<bool()>>([path] { return QFileInfo::exists(path); });
  std::future<bool> exists = check->get_future();
  QThreadPool::globalInstance()->start([check] { (*check)(); });
  const auto isKnownWithin = [&](std::chrono::milliseconds time) {
    return exists.wait_for(time) == std::future_status::ready;
  };
  constexpr auto kUnnoticed = 400ms;
  const bool isKnown = isKnownWithin(kUnnoticed) ||
                       WaitUntil(N_("Waiting for the file..."), [&] { return isKnownWithin(0ms); });
  return isKnown && exists.get();
}

bool Attempt(QWidget* parent, const std::function<void()>& work) {
  try {
    const TCursorOverride cursor(Qt::WaitCursor);
    work();
    return true;
  } catch (const ECancelled&) {
    return false;
  } catch (const std::exception& error) {
    ShowError(parent, QString::fromUtf8(error.what()));
    return false;
  }
}

}  // namespace orv
