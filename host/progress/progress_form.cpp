#include "host/progress/progress_form.h"

#include <QCoreApplication>
#include <QDialogButtonBox>
#include <QGridLayout>
#include <QLabel>
#include <QProgressBar>

#include "common/text/translate.h"
#include "host/alerts/desktop_alert.h"
#include "packages/framework/controls/labels.h"

namespace orv {

using namespace Qt::StringLiterals;
using namespace std::chrono_literals;

TzelProgressForm::TzelProgressForm(QWidget* owner, std::function<void()> cancelEvent, int max)
    : TzelForm("ProgressForm", "", owner),
      laQty(new QLabel),
      FMax(max),
      laStatus(new QLabel(u"..."_s)),
      FBar(new QProgressBar),
      FCancelEvent(std::move(cancelEvent)) {
  laStatus->setTextFormat(Qt::PlainText);
  laStatus->setWordWrap(true);
  laQty->setAlignment(Qt::AlignRight);
  auto* const buttons = new QDialogButtonBox(QDialogButtonBox::Cancel);
  connect(buttons, &QDialogButtonBox::rejected, this, &QDialog::reject);

  auto* const layout = new QGridLayout(this);
  layout->addWidget(new TIconLabel("document-print", 32), 0, 0);
  layout->addWidget(laStatus, 0, 1);
  layout->addWidget(laQty, 1, 1);
  layout->addWidget(FBar, 2, 0, 1, 2);
  layout->addWidget(buttons, 3, 0, 1, 2);
  layout->setColumnStretch(1, 1);
  setMinimumWidth(440);

  tmrProgress.setInterval(400ms);
  connect(&tmrProgress, &QTimer::timeout, this, [this] {
    UpdateProgress();
    show();
  });
  FSinceEvents.start();
}

void TzelProgressForm::SetMax(int value) {
  FMax = value;
  UpdateProgress();
}

void TzelProgressForm::SetProgress(int current, int max) {
  FCurrent = current;
  FMax = max;
  // Short enough for the user, and long enough not to slow down a job with many labels.
  constexpr int kEventsInterval = 25;
  if (!FSinceEvents.hasExpired(kEventsInterval)) return;
  QCoreApplication::processEvents();
  FSinceEvents.start();
}

void TzelProgressForm::UpdateProgress() {
  FBar->setMaximum(FMax);
  FBar->setValue(std::min(FCurrent, FMax));
}

void TzelProgressForm::ShowProgress() {
  if (tmrProgress.isActive()) return;
  FCancelFlag = false;
  tmrProgress.start();
}

void TzelProgressForm::HideProgress() {
  tmrProgress.stop();
  hide();
}

QString TzelProgressForm::GetStatus() const {
  return laStatus->text();
}

void TzelProgressForm::SetStatus(const QString& text) {
  laStatus->setText(text);
}

void TzelProgressForm::SetCaption(const QString& text) {
  setWindowTitle(text);
  if (windowFlags().testFlag(Qt::FramelessWindowHint) == text.isEmpty()) return;
  const bool wasVisible = isVisible();
  setWindowFlag(Qt::FramelessWindowHint, text.isEmpty());  // hides the title bar
  if (wasVisible) show();
}

void TzelProgressForm::reject() {
  FCancelFlag = true;
  if (FCancelEvent) FCancelEvent();
}

TfrmPrintProgress::TfrmPrintProgress(QWidget* owner, std::function<void()> cancelEvent, int max)
    : TzelProgressForm(owner, std::move(cancelEvent), max) {
  SetCaption(Tr("Print progress"));
}

void TfrmPrintProgress::SetStatus(const QString& fileName) {
  TzelProgressForm::SetStatus(Tr(FIsDriver ? N_("Generating ") : N_("Printing ")) +
                              MinimizeFileName(fileName, font(), 300));
}

void TfrmPrintProgress::SetIsDriver(bool value) {
  FIsDriver = value;
  SetCaption(Tr(value ? N_("Preparing data") : N_("Print progress")));
}

void TfrmPrintProgress::UpdateProgress() {
  TzelProgressForm::UpdateProgress();
  laQty->setText(u"%1/%2"_s.arg(FCurrent).arg(FMax));
}

std::unique_ptr<IZelPrintProgress> CreatePrintProgress(QWidget* owner, int max,
                                                       std::function<void()> cancelEvent) {
  return std::make_unique<TfrmPrintProgress>(owner, std::move(cancelEvent), max);
}

}  // namespace orv
