#include "plugins/output/viewer/viewer_window.h"

#include <QAction>
#include <QFontDatabase>
#include <QPlainTextEdit>
#include <QScrollBar>

#include "base/scope_guard.h"
#include "common/text/translate.h"
#include "export/quillan_export.h"
#include "packages/framework/controls/command.h"
#include "packages/framework/interfaces/host_interface.h"
#include "packages/framework/printing/print_qty.h"

namespace orv {

TfrmQuillanEditor::TfrmQuillanEditor(IZelHostAppInterface& host, QWidget* parent)
    : TfrmDock("frmQuillanEditor", N_("Quillan Viewer"), parent),
      FHost(host),
      FEditor(new QPlainTextEdit) {
  FCopy = MakeAction(*this, {.Name = "actCopy",
                             .Caption = N_("Copy"),
                             .IconName = "edit-copy",
                             .Shortcuts = "Ctrl+C",
                             .Execute = [this] { FEditor->copy(); }});
  FSelectAll = MakeAction(*this, {.Name = "actSelectAll",
                                  .Caption = N_("Select All"),
                                  .IconName = "edit-select-all",
                                  .Shortcuts = "Ctrl+A",
                                  .Execute = [this] { FEditor->selectAll(); }});
  // Elsewhere these keys are the designer's.
  for (QAction* const action : {FCopy, FSelectAll}) {
    action->setShortcutContext(Qt::WidgetShortcut);
    action->setEnabled(false);
  }
  auto* const separator = new QAction(this);
  separator->setSeparator(true);

  FEditor->setReadOnly(true);
  FEditor->setTextInteractionFlags(Qt::TextSelectableByMouse | Qt::TextSelectableByKeyboard);
  FEditor->setLineWrapMode(QPlainTextEdit::NoWrap);
  FEditor->setFont(QFontDatabase::systemFont(QFontDatabase::FixedFont));
  FEditor->setContextMenuPolicy(Qt::ActionsContextMenu);
  FEditor->addActions({FCopy, separator, FSelectAll});
  FEditor->installEventFilter(this);
  setWidget(FEditor);
  resize(430, 384);

  connect(FEditor, &QPlainTextEdit::copyAvailable, FCopy, &QAction::setEnabled);
  // Unlike isVisible, it also tells when another window of its place covers it.
  connect(this, &QDockWidget::visibilityChanged, FEditor,
          [this](bool shown) { FIsInSight = shown; });
}

void TfrmQuillanEditor::SetDocument(TzelDocument* document) {
  FDocument = document;
  FNeedUpdate = document != nullptr;
  ShowText({});
}

void TfrmQuillanEditor::DocumentModified() {
  if (!FEditor->hasFocus()) FNeedUpdate = true;
}

void TfrmQuillanEditor::DoTranslation() {
  if (!FNeedUpdate || !FIsInSight || !FDocument) return;
  if (FHost.GetApplicationState() != TApplicationState::Running) return;
  if (FDocument->IsPrinting() || !FDocument->ObjectsDB().GetDBState().IsEmpty()) return;
  // Also after an exception, which every idle moment would otherwise repeat.
  const base::ScopeGuard done([this] { FNeedUpdate = false; });
  ShowText(TranslateDocument());
}

QString TfrmQuillanEditor::TranslateDocument() const {
  TzelPrintQty qty{.Preview = true,
                   .NoPrint = true,
                   .LayoutNameInPictureChecksum = FHost.GetLayoutNameInPictureChecksum(),
                   .ExpertMode = FHost.GetExpertMode()};
  TQuillanExport elements;
  QString text;
  if (elements.PrintDocument(nullptr, *FDocument, qty, nullptr) != kExportDone) return text;
  for (int index = 0; index < elements.Count(); ++index) text += elements.GetQuillanText(index);
  return text;
}

void TfrmQuillanEditor::ShowText(const QString& text) {
  if (std::exchange(FText, text) == text) return;
  const int left = FEditor->horizontalScrollBar()->value();
  const int top = FEditor->verticalScrollBar()->value();
  FEditor->setPlainText(text);
  FEditor->verticalScrollBar()->setValue(top);
  // The bar knows the width of the lines only when they are laid out, which painting does.
  FEditor->viewport()->repaint();
  FEditor->horizontalScrollBar()->setValue(left);
  FSelectAll->setEnabled(!text.isEmpty());
  FCopy->setEnabled(false);
}

bool TfrmQuillanEditor::eventFilter(QObject* watched, QEvent* event) {
  if (event->type() == QEvent::FocusIn && OnActivate) OnActivate();
  return TfrmDock::eventFilter(watched, event);
}

}  // namespace orv
