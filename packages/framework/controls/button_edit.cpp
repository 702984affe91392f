#include "packages/framework/controls/button_edit.h"

#include <QHBoxLayout>
#include <QLineEdit>
#include <QToolButton>

#include "packages/framework/translation/texts.h"

namespace orv {

TzelButtonEdit::TzelButtonEdit(TBrowse browse, QWidget* parent)
    : QWidget(parent), FEdit(new QLineEdit) {
  auto* const button = new QToolButton;
  button->setText(QStringLiteral("..."));
  SetHint(*button, "", N_("Browse"));
  auto* const row = new QHBoxLayout(this);
  row->setContentsMargins({});
  row->setSpacing(2);
  row->addWidget(FEdit);
  row->addWidget(button);
  setFocusProxy(FEdit);

  connect(FEdit, &QLineEdit::textEdited, this, &TzelButtonEdit::Edited);
  connect(button, &QToolButton::clicked, this, [this, browse = std::move(browse)] {
    const std::optional<QString> chosen = browse(*window(), FEdit->text());
    if (!chosen) return;
    FEdit->setText(*chosen);
    emit Edited();
  });
}

}  // namespace orv
