// Plays the user in the modal dialogs that the code under test opens.
#pragma once

#include <gtest/gtest.h>

#include <QAbstractButton>
#include <QApplication>
#include <QDialog>
#include <QTimer>
#include <deque>

namespace orv::testing {

// Each dialog gets the next answer. One that finds none is cancelled.
class TDialogAnswers {
 public:
  using TAnswer = std::function<void(QDialog&)>;

  TDialogAnswers() {
    FTimer.callOnTimeout([this] { Look(); });
    FTimer.start(1);
  }
  ~TDialogAnswers() { EXPECT_TRUE(FAnswers.empty()) << "A dialog was not opened"; }

  void Add(TAnswer answer) { FAnswers.push_back(std::move(answer)); }
  void Press(const QString& caption) {
    Add([caption](QDialog& dialog) {
      for (QAbstractButton* const button : dialog.findChildren<QAbstractButton*>())
        if (button->text().remove(u'&') == caption) return button->click();
      ADD_FAILURE() << "No button " << caption.toStdString();
      dialog.reject();
    });
  }

  // How many dialogs found no answer.
  int Cancelled = 0;

 private:
  void Look() {
    auto* const dialog = qobject_cast<QDialog*>(QApplication::activeModalWidget());
    if (!dialog) return;
    if (FAnswers.empty()) return ++Cancelled, dialog->reject();
    // Not from the timer, which would rest while the answer opens another dialog.
    const auto answer = [dialog, answer = std::move(FAnswers.front())] { answer(*dialog); };
    FAnswers.pop_front();
    QMetaObject::invokeMethod(dialog, answer, Qt::QueuedConnection);
  }

  QTimer FTimer;
  std::deque<TAnswer> FAnswers;
};

}  // namespace orv::testing
