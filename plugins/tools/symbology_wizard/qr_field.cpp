#include "plugins/tools/symbology_wizard/qr_field.h"

#include <QLineEdit>
#include <QPlainTextEdit>

#include "model/document/objects_db.h"
#include "plugins/tools/symbology_wizard/printed_items.h"
#include "plugins/tools/symbology_wizard/sources/variable_list_dialog.h"
#include "plugins/tools/wizard_parts/controls.h"

namespace orv::bcwizard {

using namespace wizards;

TQRField::TQRField(QGridLayout& grid, bool isMemo, TzelObjectsDB* label)
    : FLabel(label),
      FCaption(new QLabel),
      FTextProperty(isMemo ? "plainText" : "text"),
      FSourceName(NewPlainLabel()) {
  if (isMemo) {
    auto* const memo = new QPlainTextEdit;
    memo->setTabChangesFocus(true);
    QObject::connect(memo, &QPlainTextEdit::textChanged,
                     [this, memo] { Typed(memo->toPlainText()); });
    FEdit = memo;
  } else {
    auto* const edit = new QLineEdit;
    QObject::connect(edit, &QLineEdit::textEdited, [this](const QString& text) { Typed(text); });
    FEdit = edit;
  }
  FSourceName->setWordWrap(true);
  FCaption->setBuddy(FEdit);
  auto* const link = new QToolButton;
  link->setText(QStringLiteral("..."));
  SetHint(*link, "", N_("Click to link to data"));
  QObject::connect(link, &QToolButton::clicked, [this] { Link(); });
  FLinkButton = link;
  FRemoveButton = ButtonOf(
      MakeAction(*FEdit, {"actRemoveLink", N_("Remove link"), N_("Remove link to datasource"),
                          "remove-link", "", [this] { RemoveLink(); }}));

  const int row = grid.rowCount();
  const Qt::Alignment place = isMemo ? Qt::AlignTop : Qt::Alignment();
  for (int column = 0; QWidget* const control : std::initializer_list<QWidget*>{
                           FCaption, FEdit, FLinkButton, FRemoveButton, FSourceName})
    grid.addWidget(control, row, column++, control == FEdit ? Qt::Alignment() : place);
}

void TQRField::Show(const char* caption, TzelBCConstructionItem* item) {
  FItem = item;
  for (QWidget* const control :
       std::initializer_list<QWidget*>{FCaption, FEdit, FLinkButton, FRemoveButton, FSourceName})
    control->setVisible(item != nullptr);
  if (!item) return;
  SetText(*FCaption, caption);
  ShowItem();
}

void TQRField::ShowItem() {
  const TzelDatalink& link = FItem->Datalink();
  const bool isLinked = FItem->IsLinked();
  QString source = !isLinked         ? QString()
                   : link.Variable() ? link.Variable()->Name()
                                     : link.GetFieldName();
  auto& items = static_cast<TzelBCConstruction&>(FItem->Collection());
  const QString printed = PrintedLine(items, FLabel, [this] { return FItem->GetSourceText(); });
  if (!printed.isEmpty()) source += u'\n' + printed;
  FSourceName->setText(source);
  FRemoveButton->setVisible(isLinked);

  QPalette colors;
  if (isLinked) {
    colors.setColor(QPalette::Base, QColor(0xCA, 0xD9, 0xEF));
    colors.setColor(QPalette::Text, Qt::black);
  }
  FEdit->setPalette(colors);
  FEdit->setProperty("readOnly", isLinked);
  FEdit->setProperty(FTextProperty, FItem->GetSourceText());
}

void TQRField::Typed(const QString& text) {
  if (FItem && !FItem->IsLinked()) FItem->Data = text;
}

void TQRField::Link() {
  if (TfrmVarListDlg::ShowVarListDlg(FEdit, FLabel, FItem->Datalink()) == TModalResult::mrOk)
    ShowItem();
}

void TQRField::RemoveLink() {
  FItem->Data = FItem->GetSourceText();
  FItem->Datalink().ClearLink();
  ShowItem();
}

}  // namespace orv::bcwizard
