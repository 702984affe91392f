#include "plugins/designer/properties/links/link_edit.h"

#include <QHBoxLayout>
#include <QLabel>
#include <QLineEdit>
#include <QToolButton>

#include "drawing/shapes/shape_base.h"
#include "model/document/links/data_link.h"
#include "model/document/variables/variable.h"
#include "packages/framework/controls/labels.h"
#include "packages/framework/translation/texts.h"
#include "plugins/designer/fields/buttons.h"

namespace orv {
namespace {

QPalette LinkedPalette() {
  QPalette palette;
  palette.setColor(QPalette::Base, QColor(202, 217, 239));
  palette.setColor(QPalette::Text, Qt::black);
  return palette;
}

QString SourceName(const TzelDatalink& link) {
  // A variable only gets its name when it is inserted into the document.
  const auto* const variable = dynamic_cast<const TzelCustomVariable*>(link.Variable());
  if (variable && variable->Name().isEmpty()) return variable->VariableItem()->Name();
  return link.Variable() ? link.Variable()->Name() : link.GetFieldName();
}

}  // namespace

bool HasSource(const TzelDatalink& link) {
  return link.GetDataBehavior() != TzelDataBehavior::zeldbNone;
}

TLinkEdit::TLinkEdit(QLineEdit* edit, const char* placeholder, const char* buttonHint)
    : FEdit(edit),
      FLink(MakeIconButton("insert-link", buttonHint, "", [this] { OnLink(); })),
      FRemove(MakeRemoveLinkButton([this] { OnRemoveLink(); })),
      FSource(NewPlainLabel()) {
  SetText(*FEdit, placeholder, "placeholderText");
  QFont italic;
  italic.setItalic(true);
  FSource->setFont(italic);
  auto* const row = new QHBoxLayout(this);
  row->setContentsMargins({});
  row->setSpacing(2);
  row->addWidget(FEdit, 1);
  row->addWidget(FSource);
  row->addWidget(FLink);
  row->addWidget(FRemove);
  FRemove->hide();
  setFocusProxy(FEdit);
}

void TLinkEdit::SetDisplayDatalinkValue(const TzelDatalink& link, const QString& ownText) {
  const bool isLinked = HasSource(link);
  const QString text = isLinked ? link.GetText() : ownText;
  if (FEdit->text() != text) FEdit->setText(text);
  FEdit->setReadOnly(isLinked || !CanType);
  FEdit->setPalette(isLinked ? LinkedPalette() : QPalette());
  FSource->setText(isLinked ? u'(' + SourceName(link) + u')' : QString());
  FSource->setVisible(isLinked);
  FLink->setVisible(CanLink);
  FRemove->setVisible(isLinked);
}

}  // namespace orv
