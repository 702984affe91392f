#include "plugins/tools/data_source_wizard/boxes/name_label.h"

#include <QKeyEvent>
#include <QLineEdit>

#include "packages/framework/translation/texts.h"

namespace orv::dbwizard {

TNameLabel::TNameLabel(QString& name, const char* hint, std::function<QString()> caption)
    : FName(name), FCaption(std::move(caption)), FEdit(new QLineEdit(this)) {
  setTextFormat(Qt::PlainText);
  setFocusPolicy(Qt::StrongFocus);
  setSizePolicy(QSizePolicy::Ignored, QSizePolicy::Fixed);
  setMinimumHeight(FEdit->sizeHint().height());
  SetHint(*this, "", hint);
  FEdit->hide();
  connect(FEdit, &QLineEdit::editingFinished, this, &TNameLabel::EndRenaming);
  ShowName();
}

void TNameLabel::BeginRenaming() {
  FEdit->setText(FName);
  FEdit->selectAll();
  FEdit->setGeometry(rect());
  FEdit->show();
  FEdit->setFocus();
}

void TNameLabel::EndRenaming() {
  if (FEdit->isHidden()) return;
  FName = FEdit->text();
  if (FEdit->hasFocus()) setFocus();
  FEdit->hide();
  ShowName();
}

// Handles all keys for renaming. If Enter and Esc were not accepted here, they would close the
// dialog.
void TNameLabel::keyPressEvent(QKeyEvent* event) {
  if (event->key() == Qt::Key_F2) return BeginRenaming();
  if (event->key() == Qt::Key_Return || event->key() == Qt::Key_Enter) return;
  if (event->key() != Qt::Key_Escape || FEdit->isHidden()) return QLabel::keyPressEvent(event);
  FEdit->setText(FName);
  EndRenaming();
}

}  // namespace orv::dbwizard
