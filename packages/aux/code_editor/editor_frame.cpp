#include "packages/aux/code_editor/editor_frame.h"

#include <QClipboard>
#include <QFileDialog>
#include <QGuiApplication>
#include <QVBoxLayout>

#include "common/ui/dialog_filter.h"
#include "common/ui/file_dialog.h"
#include "packages/framework/forms/showing_errors.h"

namespace orv {
namespace {

// Lets the user choose a file. The result is empty when the user cancels.
QString ChooseFile(TframeEditor& parent, const char* title, QFileDialog::AcceptMode mode) {
  QFileDialog dialog(&parent, Tr(title));
  dialog.setNameFilters(TzelUtils::DialogNameFilters(Tr(parent.FileFilter)));
  dialog.setDefaultSuffix(QStringLiteral("bas"));
  dialog.setAcceptMode(mode);
  if (mode == QFileDialog::AcceptOpen) dialog.setFileMode(QFileDialog::ExistingFile);
  PrepareFileDialog(dialog);
  return dialog.exec() == QDialog::Accepted ? dialog.selectedFiles().value(0) : QString();
}

}  // namespace

TframeEditor::TframeEditor(TRuvoDialect dialect) : FEditor(new TCodeMemo(dialect)) {
  auto* const layout = new QVBoxLayout(this);
  layout->setContentsMargins({});
  layout->addWidget(FEditor);
  setFocusProxy(FEditor);

  TCodeMemo* const memo = FEditor;
  const TCommand commands[] = {
      {"EditCut1", N_("Cut"), N_("Cut the selection and put it on the clipboard"), "edit-cut",
       "Ctrl+X", [memo] { memo->cut(); }},
      {"EditCopy1", N_("Copy"), N_("Put a copy of the selection on the clipboard"), "edit-copy",
       "Ctrl+C", [memo] { memo->copy(); }},
      {"EditPaste1", N_("Paste"), N_("Paste the content of the clipboard"), "edit-paste", "Ctrl+V",
       [memo] { memo->paste(); }},
      {"EditSelectAll1", N_("Select All"), N_("Select all the text"), "edit-select-all", "Ctrl+A",
       [memo] { memo->selectAll(); }},
      {"EditUndo1", N_("Undo"), N_("Undo the last action"), "edit-undo", "Ctrl+Z",
       [memo] { memo->undo(); }},
      {"actRedo", N_("Redo"), N_("Redo last action"), "edit-redo", "", [memo] { memo->redo(); }},
      {"FileOpen1", N_("Open"), N_("Open an existing file"), "document-open", "Ctrl+O",
       [this] { Open(); }},
      {"FileSaveAs1", N_("Save as"), N_("Save the file onto the disk"), "document-save-as", "",
       [this] { SaveAs(); }}};
  for (const TCommand& command : commands) AddCommand(command);
  // The memo handles the other shortcuts itself.
  addAction(Action("FileOpen1"));

  FMenu->setToolTipsVisible(true);
  memo->setContextMenuPolicy(Qt::CustomContextMenu);
  connect(memo, &QWidget::customContextMenuRequested, this,
          [this](QPoint point) { FMenu->popup(FEditor->viewport()->mapToGlobal(point)); });
  connect(FMenu, &QMenu::aboutToShow, this, [this] { UpdateActions(); });
}

QAction* TframeEditor::AddCommand(const TCommand& command) {
  TCommand guarded = command;
  guarded.Execute = [this, execute = command.Execute] { RunShowingErrors(this, execute); };
  QAction* const action = MakeAction(*this, guarded);
  action->setShortcutContext(Qt::WidgetWithChildrenShortcut);
  return action;
}

QAction* TframeEditor::Action(const char* name) const {
  return findChild<QAction*>(QString::fromLatin1(name));
}

void TframeEditor::AddToMenu(std::initializer_list<const char*> names) {
  for (const char* const name : names) {
    if (*name)
      FMenu->addAction(Action(name));
    else
      FMenu->addSeparator();
  }
}

void TframeEditor::UpdateActions() {
  Action("EditCut1")->setEnabled(FEditor->hasSelectedText());
  Action("EditCopy1")->setEnabled(FEditor->hasSelectedText());
  Action("EditPaste1")->setEnabled(!QGuiApplication::clipboard()->text().isEmpty());
  Action("EditUndo1")->setEnabled(FEditor->isUndoAvailable());
  Action("actRedo")->setEnabled(FEditor->isRedoAvailable());
}

void TframeEditor::Open() {
  const QString file = ChooseFile(*this, N_("Open"), QFileDialog::AcceptOpen);
  if (!file.isEmpty()) FEditor->LoadFromFile(file);
}

void TframeEditor::SaveAs() {
  const QString file = ChooseFile(*this, N_("Save as"), QFileDialog::AcceptSave);
  if (!file.isEmpty()) FEditor->SaveToFile(file);
}

}  // namespace orv
