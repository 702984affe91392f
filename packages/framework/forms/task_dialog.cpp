#include "packages/framework/forms/task_dialog.h"

#include <QApplication>
#include <QCheckBox>
#include <QLabel>
#include <QTimer>

#include "common/text/translate.h"

namespace orv {
namespace {

using namespace Qt::StringLiterals;

// Returns both texts as HTML. QMessageBox guesses the format of its second text, so only the first
// one is used.
QString Html(const TTaskDialog& dialog) {
  const auto paragraph = [](const QString& text, const QString& style) {
    if (text.isEmpty()) return QString();
    return u"<p style='white-space: pre-wrap; %1'>%2</p>"_s.arg(style,
                                                                text.toHtmlEscaped().remove(u'\r'));
  };
  return paragraph(dialog.Instruction, u"font-weight: bold"_s) + paragraph(dialog.Content, {});
}

TModalResult ResultOf(int button) {
  switch (button) {
    case QMessageBox::Ok:
      return TModalResult::mrOk;
    case QMessageBox::Yes:
    case QMessageBox::Save:
      return TModalResult::mrYes;
    case QMessageBox::No:
    case QMessageBox::Discard:
      return TModalResult::mrNo;
    default:
      return TModalResult::mrCancel;
  }
}

}  // namespace

TModalResult ShowTaskDialog(QWidget* parent, const TTaskDialog& dialog) {
  QMessageBox box(dialog.Icon, dialog.Title, Html(dialog), dialog.Buttons,
                  parent ? parent : QApplication::activeWindow());
  box.setTextFormat(Qt::RichText);
  box.setDefaultButton(dialog.DefaultButton);
  box.setDetailedText(dialog.ExpandedText);
  // The message box is only as wide as its text, but the details often contain long lines of code.
  if (!dialog.ExpandedText.isEmpty())
    box.findChild<QLabel*>(u"qt_msgbox_label"_s)->setMinimumWidth(480);
  for (const auto button :
       {QMessageBox::Ok, QMessageBox::Retry, QMessageBox::No, QMessageBox::Cancel})
    if (dialog.Buttons.testFlag(button)) box.setEscapeButton(button);
  if (dialog.IsVerified) {
    box.setCheckBox(new QCheckBox(dialog.VerificationText));
    box.checkBox()->setChecked(*dialog.IsVerified);
  }
  if (dialog.AutoCloseAfter.count() > 0)
    QTimer::singleShot(dialog.AutoCloseAfter, &box, &QWidget::close);
  const int button = box.exec();
  if (dialog.IsVerified) *dialog.IsVerified = box.checkBox()->isChecked();
  return ResultOf(button);
}

QString ErrorCaption() {
  return Tr("Error");
}

void ShowError(QWidget* parent, const QString& message) {
  ShowTaskDialog(parent,
                 {.Title = ErrorCaption(), .Content = message, .Icon = QMessageBox::Critical});
}

}  // namespace orv
