#include "plugins/tools/grid_layout_manager/editor/script_editor.h"

#include <QLabel>
#include <QSplitter>
#include <QStatusBar>
#include <QTimer>
#include <QVBoxLayout>

#include "common/computer/key_info.h"
#include "packages/aux/code_editor/editor_frame.h"
#include "packages/framework/translation/texts.h"
#include "plugins/tools/grid_layout_manager/editor/find_dialog.h"
#include "plugins/tools/grid_layout_manager/editor/hex_view.h"
#include "plugins/tools/wizard_parts/controls.h"

namespace orv::layouts {

TfrmScriptEditor::TfrmScriptEditor(QWidget* parent)
    : TzelOKCancelForm("frmScriptEditor", N_("Script editor"), parent),
      FHeaderEditor(new TframeEditor(TRuvoDialect::PrinterProgram)),
      FHexEditor(new THexView),
      FLayoutEditor(new TframeEditor(TRuvoDialect::PrinterProgram)),
      FSizePanel(new QLabel) {
  FHeaderEditor->Editor().setObjectName("HeaderEditor");
  FHexEditor->setObjectName("HexEditor");
  FLayoutEditor->Editor().setObjectName("LayoutEditor");
  auto* const splitter = new QSplitter(Qt::Vertical);
  splitter->setChildrenCollapsible(false);
  splitter->addWidget(FHeaderEditor);
  splitter->addWidget(FHexEditor);
  splitter->addWidget(FLayoutEditor);
  splitter->setStretchFactor(2, 1);
  splitter->setSizes({90, 130, 300});
  Content().addWidget(splitter, 1);
  Content().addWidget(MakeStatusBar());
  resize(780, 600);

  // The commands for files always refer to the layout, even if the focus is in another editor.
  FLayoutEditor->FileFilter = N_("Script Files (*.bas)|*.bas");
  FHeaderEditor->removeAction(FHeaderEditor->Action("FileOpen1"));
  addAction(FLayoutEditor->Action("FileOpen1"));
  SetUpEditor(*FHeaderEditor);
  SetUpEditor(*FLayoutEditor);
  AddSearchCommands();
}

void TfrmScriptEditor::SetUpEditor(TframeEditor& frame) {
  constexpr int kRightMargin = 80;
  TCodeMemo& memo = frame.Editor();
  memo.setEdgeMode(QsciScintilla::EdgeLine);
  memo.setEdgeColumn(kRightMargin);

  QAction* const remove = frame.AddCommand(
      {"EditDelete1", N_("Delete"), "", "edit-delete", "Del", [&] { memo.removeSelectedText(); }});
  QMenu& menu = frame.Menu();
  connect(&menu, &QMenu::aboutToShow, remove,
          [remove, &memo] { remove->setEnabled(memo.hasSelectedText()); });
  // These menu entries are visible, but always disabled.
  const auto unavailable = [&](const char* name, const char* caption) {
    QAction* const action = MakeAction(frame, {name, caption});
    action->setEnabled(false);
    return action;
  };
  frame.AddToMenu({"EditUndo1", "actRedo", ""});
  menu.addAction(unavailable("actGotoLine", N_("Goto line")));
  auto* const bookmarks = menu.addMenu(QString());
  SetText(*bookmarks, N_("Bookmarks"), "title");
  bookmarks->addAction(unavailable("actGotoBookmark", N_("Goto Bookmark")));
  bookmarks->addAction(unavailable("actSetBookmark", N_("Set bookmark...")));
  frame.AddToMenu({"", "EditCopy1", "EditCut1", "EditDelete1", "EditPaste1", "EditSelectAll1"});
  menu.addAction(FLayoutEditor->Action("FileSaveAs1"));
}

void TfrmScriptEditor::AddSearchCommands() {
  auto* const find = new TFindDialog(TFindDialog::TKind::Find, FLayoutEditor->Editor(), this);
  auto* const replace = new TFindDialog(TFindDialog::TKind::Replace, FLayoutEditor->Editor(), this);
  const TCommand commands[] = {
      {"actFind", N_("Find text"), "", "", "Ctrl+F", [find] { find->Open(); }},
      {"actReplace", N_("Replace text"), "", "", "Ctrl+H", [replace] { replace->Open(); }},
      {"actFindNext", N_("Find next"), "", "", "F3", [find] { find->FindNext(); }}};
  for (const TCommand& command : commands) addAction(MakeAction(*this, command));
  connect(this, &QDialog::finished, find, &QWidget::hide);
  connect(this, &QDialog::finished, replace, &QWidget::hide);
}

QWidget* TfrmScriptEditor::MakeStatusBar() {
  auto* const bar = new QStatusBar;
  bar->setSizeGripEnabled(false);
  bar->addWidget(FSizePanel, 1);
  QLabel* const numLock = wizards::Captioned<QLabel>(N_("NUM"));
  QLabel* const capsLock = wizards::Captioned<QLabel>(N_("CAPS"));
  const auto showLocks = [=] {
    numLock->setEnabled(TzelKeyInfo().NumLock());
    capsLock->setEnabled(TzelKeyInfo().CapsLock());
  };
  for (QLabel* const panel : {numLock, capsLock}) {
    panel->setContentsMargins(6, 0, 6, 0);
    bar->addPermanentWidget(panel);
  }
  showLocks();
  // Qt has no event for changes of Num Lock and Caps Lock.
  auto* const timer = new QTimer(bar);
  connect(timer, &QTimer::timeout, bar, [bar, showLocks] {
    if (bar->isVisible()) showLocks();
  });
  timer->start(std::chrono::milliseconds(300));
  return bar;
}

TModalResult TfrmScriptEditor::ShowScriptEditor(const QByteArray& program) {
  FParts = SplitProgram(program);
  FHeaderEditor->Editor().SetLines(FParts.Header);
  FHeaderEditor->setHidden(FParts.Header.isEmpty());
  FHexEditor->SetBytes(FParts.Binary + FParts.Rest);
  FHexEditor->setHidden(FParts.Binary.isEmpty() && FParts.Rest.isEmpty());
  FLayoutEditor->Editor().SetLines(FParts.Layout);
  FLayoutEditor->setFocus();
  FSizePanel->setText(
      QString::asprintf(gettext("Blob field size: %d"), static_cast<int>(program.size())));
  return ShowModal();
}

bool TfrmScriptEditor::IsModified() const {
  return FHeaderEditor->Editor().isModified() || FLayoutEditor->Editor().isModified();
}

QByteArray TfrmScriptEditor::ScriptStream() const {
  return JoinProgram({FHeaderEditor->Editor().Lines(), FParts.Binary,
                      FLayoutEditor->Editor().Lines(), FParts.Rest});
}

}  // namespace orv::layouts
