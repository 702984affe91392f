#include "plugins/designer/window/close_dialog.h"

#include <QCommandLinkButton>
#include <QDialog>
#include <QFileInfo>
#include <QLabel>
#include <QStyle>
#include <QVBoxLayout>

#include "common/text/text_utils.h"
#include "common/text/translate.h"
#include "packages/framework/controls/labels.h"
#include "packages/framework/look/icons.h"
#include "plugins/designer/base/section_title.h"

namespace orv {

TCloseAnswer AskToSave(QWidget& parent, const QString& fileName, bool offersNoToAll) {
  QDialog dialog(&parent);
  dialog.setObjectName("tdConfirm");
  dialog.setWindowTitle(Tr("Close layout(s)"));
  auto* const icon = new QLabel;
  icon->setPixmap(dialog.style()->standardIcon(QStyle::SP_MessageBoxInformation).pixmap(32));
  auto* const row = new QHBoxLayout(&dialog);
  auto* const column = new QVBoxLayout;
  row->setSizeConstraint(QLayout::SetFixedSize);
  row->addWidget(icon, 0, Qt::AlignTop);
  row->addLayout(column);

  QLabel* const text = NewWrappedLabel();
  text->setContentsMargins(4, 0, 4, 8);
  text->setText(
      QString::asprintf(gettext("Choose what you want to do with %s"), qUtf8Printable(fileName)));
  column->addWidget(NewSectionTitle(N_("Document was modified. Do you want to save it?")));
  column->addWidget(text);

  using enum TCloseAnswer;
  const auto offer = [&](TCloseAnswer answer, const char* iconName, const QString& caption,
                         const QString& note) {
    auto* const button = new QCommandLinkButton(caption, note);
    button->setIcon(Icon(iconName));
    button->setDefault(answer == Yes);
    QObject::connect(button, &QAbstractButton::clicked, &dialog,
                     [&dialog, answer] { dialog.done(static_cast<int>(answer)); });
    column->addWidget(button);
  };
  const QByteArray name = TzelUtils::DoubleAmpersand(QFileInfo(fileName).fileName()).toUtf8();
  offer(Yes, "document-save", Tr("&Yes"),
        QString::asprintf(gettext("Save current layout (%s)"), name.constData()));
  offer(No, "document-close", Tr("&No"),
        QString::asprintf(gettext("Don't save layout (%s)"), name.constData()));
  if (offersNoToAll)
    offer(NoToAll, "edit-delete", Tr("N&o to All"), Tr("Close all without saving anything"));
  offer(Cancel, "dialog-cancel", Tr("Cancel"), Tr("Don't close anything"));
  return static_cast<TCloseAnswer>(dialog.exec());
}

}  // namespace orv
