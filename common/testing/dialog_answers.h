// Plays the user in the modal dialogs that the code under test opens.
#pragma once

#include <gtest/gtest.h>

#include <QAbstractButton>
#include <QApplication>
#include <QDialog>
#include <QPointer>
#include <QTimer>
#include <deque>

namespace orv {

// While an object of this class exists, each dialog that opens gets the next answer, and is
// cancelled if the answer leaves it open. A dialog without an answer is cancelled at once. For
// nested dialogs, an answer may add answers or create another object; the newest object answers
// first.
class TDialogAnswers {
 public:
  using TAnswer = std::function<void(QDialog&)>;

  TDialogAnswers() {
    FAll.push_back(this);
    FTimer.callOnTimeout([this] { Look(); });
    FTimer.start(1);
  }
  ~TDialogAnswers() {
    std::erase(FAll, this);
    EXPECT_TRUE(FAnswers.empty()) << "A dialog was not opened";
  }

  void Add(TAnswer answer) { FAnswers.push_back(std::move(answer)); }
  void Press(const QString& caption) {
    Add([caption](QDialog& dialog) {
      for (QAbstractButton* const button : dialog.findChildren<QAbstractButton*>())
        if (button->text().remove(u'&') == caption) return button->click();
      ADD_FAILURE() << "No button " << caption.toStdString();
    });
  }

  // Set to false where dialogs open and close by themselves, such as progress dialogs.
  bool CancelsTheUnanswered = true;
  // The number of dialogs that were cancelled because no answer was left.
  int Cancelled = 0;

 private:
  static constexpr char kInUse[] = "isBeingAnswered";

  void Look() {
    auto* const dialog = qobject_cast<QDialog*>(QApplication::activeModalWidget());
    if (!dialog || dialog == FBelow || dialog->property(kInUse).toBool() || !IsMyTurn()) return;
    if (FAnswers.empty() && !CancelsTheUnanswered) return;
    if (FAnswers.empty()) return ++Cancelled, dialog->reject();
    dialog->setProperty(kInUse, true);
    // The answer does not run in the timer's own slot: the timer would pause while the answer opens
    // another dialog.
    QTimer::singleShot(0, dialog, std::bind_front(Give, FAnswers.front(), QPointer(dialog)));
    FAnswers.pop_front();
  }

  bool IsMyTurn() const {
    const TDialogAnswers* next = FAll.back();
    for (const TDialogAnswers* const other : FAll)
      if (!other->FAnswers.empty()) next = other;
    return next == this;
  }

  static void Give(const TAnswer& answer, const QPointer<QDialog>& dialog) {
    EXPECT_NO_THROW(answer(*dialog));
    if (dialog && dialog->isVisible()) dialog->reject();
    if (dialog) dialog->setProperty(kInUse, false);
  }

  static inline std::vector<const TDialogAnswers*> FAll;
  const QPointer<QWidget> FBelow = QApplication::activeModalWidget();
  QTimer FTimer;
  std::deque<TAnswer> FAnswers;
};

}  // namespace orv
