#include <gtest/gtest.h>

#include <QLabel>
#include <QLineEdit>
#include <QTest>
#include <QTextDocumentFragment>
#include <QTimer>
#include <QVBoxLayout>

#include "base/testing/temporary_root.h"
#include "common/files/ini_file.h"
#include "common/testing/print_qt.h"
#include "common/threads/waiter.h"
#include "packages/framework/forms/ok_cancel_form.h"
#include "packages/framework/forms/task_dialog.h"

namespace orv {
namespace {

class TNameDialog : public TzelOKCancelForm {
 public:
  TNameDialog() : TzelOKCancelForm("frmName", "Name", nullptr) { Content().addWidget(Edit); }
  QLineEdit* Edit = new QLineEdit;

 protected:
  bool OnOKButtonClick() override {
    if (Edit->text().isEmpty()) throw std::runtime_error("<b>No name</b>");
    if (Edit->text() == "slow") throw ECancelled("The user has stopped waiting.");
    return true;
  }
};

TEST(Forms, ARefusalIsShownAsPlainTextAndKeepsTheDialogOpen) {
  TNameDialog dialog;
  QString message;
  QTimer::singleShot(0, [&] {
    EXPECT_TRUE(QTest::qWaitForWindowActive(&dialog));
    EXPECT_EQ(dialog.focusWidget(), dialog.Edit);
    EXPECT_EQ(dialog.ShowModal(), TModalResult::mrClose);
    QTimer::singleShot(0, [&] {
      auto& box = *qobject_cast<QMessageBox*>(QApplication::activeModalWidget());
      message = QTextDocumentFragment::fromHtml(box.text()).toPlainText();
      box.close();
    });
    QTest::keyClick(dialog.Edit, Qt::Key_Return);
    EXPECT_TRUE(dialog.isVisible());
    QTest::keyClicks(dialog.Edit, "x");
    QTest::keyClick(dialog.Edit, Qt::Key_Return);
  });
  EXPECT_EQ(dialog.ShowModal(), TModalResult::mrOk);
  EXPECT_EQ(message, "<b>No name</b>");
}

TEST(Forms, AfterACancelledWaitTheDialogStaysOpenWithoutAMessage) {
  TNameDialog dialog;
  dialog.Edit->setText("slow");
  dialog.show();
  QTimer::singleShot(0, &dialog, [] {
    QWidget* const message = QApplication::activeModalWidget();
    EXPECT_FALSE(message);
    if (message) message->close();
  });
  dialog.accept();
  QCoreApplication::processEvents();
  EXPECT_TRUE(dialog.isVisible());
}

TEST(Forms, TheNextRunFindsTheSize) {
  const base::testing::TemporaryFolder folder;
  TzelIniFile settings(QString::fromStdString(folder / "a.ini"));
  TNameDialog first, second;
  first.GetjvFormStorage().AppStorage = second.GetjvFormStorage().AppStorage = &settings;
  first.show();
  first.resize(432, 234);
  first.reject();
  second.show();
  EXPECT_EQ(second.size(), QSize(432, 234));
  second.SetDisableCloseButton(true);
  EXPECT_FALSE(second.close());
}

TEST(Forms, AQuestionThatClosesItselfAnswersNo) {
  EXPECT_EQ(ShowTaskDialog(nullptr, {.Content = "Go on?",
                                     .ExpandedText = "Details",
                                     .Buttons = QMessageBox::Yes | QMessageBox::No,
                                     .AutoCloseAfter = std::chrono::milliseconds(1)}),
            TModalResult::mrNo);
}

}  // namespace
}  // namespace orv
