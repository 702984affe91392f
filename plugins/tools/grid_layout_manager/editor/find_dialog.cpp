#include "plugins/tools/grid_layout_manager/editor/find_dialog.h"

#include <Qsci/qsciscintilla.h>

#include <QLineEdit>
#include <QPushButton>

#include "packages/framework/forms/task_dialog.h"
#include "plugins/tools/wizard_parts/controls.h"

namespace orv::layouts {

using wizards::Captioned;

TFindDialog::TFindDialog(TKind kind, QsciScintilla& memo, QWidget* parent)
    : TzelForm(kind == TKind::Find ? "FindDialog" : "ReplaceDialog",
               kind == TKind::Find ? N_("Find text") : N_("Replace text"), parent),
      FMemo(memo),
      FText(new QLineEdit),
      FMatchCase(Captioned<QCheckBox>(N_("Match case"))),
      FWholeWords(Captioned<QCheckBox>(N_("Whole words only"))),
      FUpwards(Captioned<QCheckBox>(N_("Search upwards"))) {
  auto* const row = new QHBoxLayout(this);
  auto* const form = new QFormLayout;
  auto* const buttons = new QVBoxLayout;
  row->addLayout(form, 1);
  row->addLayout(buttons);
  FText->setMinimumWidth(fontMetrics().averageCharWidth() * 32);
  wizards::AddRow(*form, N_("Find what"), FText);
  if (kind == TKind::Replace)
    wizards::AddRow(*form, N_("Replace with"), FReplacement = new QLineEdit);
  for (QCheckBox* const option : {FMatchCase, FWholeWords, FUpwards})
    form->addRow(QString(), option);

  AddButton(*buttons, N_("Find next"), &TFindDialog::FindNext);
  if (kind == TKind::Replace) {
    AddButton(*buttons, N_("Replace"), &TFindDialog::Replace);
    AddButton(*buttons, N_("Replace all"), &TFindDialog::ReplaceAll);
  }
  AddButton(*buttons, N_("Close"), &TFindDialog::reject);
  buttons->addStretch();
}

void TFindDialog::AddButton(QLayout& layout, const char* caption, void (TFindDialog::*execute)()) {
  auto* const button = Captioned<QPushButton>(caption);
  layout.addWidget(button);
  connect(button, &QPushButton::clicked, this, execute);
}

void TFindDialog::Open() {
  const QString selected = FMemo.selectedText();
  if (!selected.isEmpty() && !selected.contains(u'\n')) FText->setText(selected);
  show();
  activateWindow();
  FText->setFocus();
  FText->selectAll();
}

bool TFindDialog::Find(bool upwards) {
  const long from = FMemo.SendScintilla(upwards ? QsciScintilla::SCI_GETSELECTIONSTART
                                                : QsciScintilla::SCI_GETSELECTIONEND);
  int line = 0;
  int index = 0;
  FMemo.lineIndexFromPosition(static_cast<int>(from), &line, &index);
  return FMemo.findFirst(FText->text(), /*re=*/false, FMatchCase->isChecked(),
                         FWholeWords->isChecked(), /*wrap=*/false, !upwards, line, index);
}

void TFindDialog::FindNext() {
  if (FText->text().isEmpty()) return Open();
  if (!Find(FUpwards->isChecked())) ReportNotFound();
}

// Replaces the selected match and finds the next one. If no match is selected, only finds one, so
// that the user sees what the next click will replace.
void TFindDialog::Replace() {
  const auto sensitivity = FMatchCase->isChecked() ? Qt::CaseSensitive : Qt::CaseInsensitive;
  if (FMemo.hasSelectedText() && FMemo.selectedText().compare(FText->text(), sensitivity) == 0) {
    const long start = FMemo.SendScintilla(QsciScintilla::SCI_GETSELECTIONSTART);
    FMemo.replaceSelectedText(FReplacement->text());
    if (FUpwards->isChecked()) FMemo.SendScintilla(QsciScintilla::SCI_GOTOPOS, start);
  }
  FindNext();
}

void TFindDialog::ReplaceAll() {
  if (FText->text().isEmpty()) return;
  FMemo.setCursorPosition(0, 0);
  if (!Find(/*upwards=*/false)) return ReportNotFound();
  FMemo.beginUndoAction();
  do FMemo.replaceSelectedText(FReplacement->text());
  while (Find(/*upwards=*/false));
  FMemo.endUndoAction();
}

void TFindDialog::ReportNotFound() {
  ShowTaskDialog(
      isVisible() ? this : parentWidget(),
      {.Title = windowTitle(),
       .Content = QString::asprintf(gettext("Text %s not found"), qUtf8Printable(FText->text()))});
}

}  // namespace orv::layouts
