#include "packages/aux/script_merge/script_host/script_error_dialog.h"

#include <QDialogButtonBox>
#include <QGridLayout>
#include <QLabel>
#include <QPlainTextEdit>
#include <QStyle>

#include "common/text/translate.h"
#include "packages/framework/forms/form.h"

namespace orv {

TawScriptErrorDlg::TawScriptErrorDlg(QWidget* owner)
    : Caption(Tr("Script Error")), Font(owner ? owner->font() : QFont()), FOwner(owner) {
  ErrorFont.setStyleHint(QFont::Monospace);
}

void TawScriptErrorDlg::ShowModalMsg(const QString& msg, TawScriptErrorIcon icon) const {
  TzelForm window("ScriptError", "", FOwner);
  window.setWindowTitle(Caption);
  window.setFont(Font);
  window.resize(Width, Height);

  const auto symbol = icon == TawScriptErrorIcon::eiInfo ? QStyle::SP_MessageBoxInformation
                                                         : QStyle::SP_MessageBoxCritical;
  auto* const picture = new QLabel;
  picture->setPixmap(window.style()->standardIcon(symbol).pixmap(32));
  auto* const text = new QPlainTextEdit(msg);
  text->setFont(ErrorFont);
  text->setReadOnly(true);
  text->setLineWrapMode(QPlainTextEdit::NoWrap);
  auto* const buttons = new QDialogButtonBox(QDialogButtonBox::Ok);
  buttons->setCenterButtons(true);
  QObject::connect(buttons, &QDialogButtonBox::accepted, &window, &QDialog::accept);

  auto* const layout = new QGridLayout(&window);
  layout->addWidget(picture, 0, 0, Qt::AlignTop);
  layout->addWidget(text, 0, 1);
  layout->addWidget(buttons, 1, 0, 1, 2);
  buttons->setFocus();
  window.ShowModal();
}

void TawScriptErrorDlg::ShowModalError(const TawScriptError& error) const {
  ShowModalMsg(
      QString::asprintf(gettext("[%d] %s:\r\n%s at line:%d, char:%d\r\nnear:%s"), error.Number,
                        qUtf8Printable(error.Source), qUtf8Printable(error.Description), error.Line,
                        error.Column, qUtf8Printable(error.Text)),
      TawScriptErrorIcon::eiError);
}

}  // namespace orv
