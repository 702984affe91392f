#include "plugins/output/viewer/viewer_window.h"

#include <QAction>

#include "base/one_of.h"
#include "base/scope_guard.h"
#include "common/text/translate.h"
#include "export/quillan_export.h"
#include "packages/framework/controls/command.h"
#include "packages/framework/interfaces/host_interface.h"
#include "packages/framework/printing/print_qty.h"
#include "packages/framework/translation/texts.h"
#include "plugins/output/viewer/program_view.h"

namespace orv {

TfrmQuillanEditor::TfrmQuillanEditor(IZelHostAppInterface& host, QWidget* parent)
    : TfrmDock("frmQuillanEditor", N_("Quillan Viewer"), parent),
      FHost(host),
      FEditor(new TProgramView) {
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
  // These shortcuts only work in this window, because the designer uses the same ones elsewhere.
  for (QAction* const action : {FCopy, FSelectAll}) {
    action->setShortcutContext(Qt::WidgetShortcut);
    action->setEnabled(false);
  }
  auto* const separator = new QAction(this);
  separator->setSeparator(true);

  FEditor->setContextMenuPolicy(Qt::ActionsContextMenu);
  FEditor->addActions({FCopy, separator, FSelectAll});
  FEditor->installEventFilter(this);
  setWidget(FEditor);
  SetDocument(nullptr);

  connect(FEditor, &QPlainTextEdit::copyAvailable, FCopy, &QAction::setEnabled);
  // Unlike isVisible(), this signal also reports when another window in the same place covers this
  // one.
  connect(this, &QDockWidget::visibilityChanged, FEditor,
          [this](bool shown) { FIsInSight = shown; });
}

void TfrmQuillanEditor::SetDocument(TzelDocument* document) {
  FDocument = document;
  FNeedUpdate = document != nullptr;
  ShowText({}, document ? "" : N_("Open a label to see its program here."));
}

void TfrmQuillanEditor::DocumentModified() {
  if (!FEditor->hasFocus() || FEditor->document()->isEmpty()) FNeedUpdate = true;
}

void TfrmQuillanEditor::DoTranslation() {
  if (!FNeedUpdate || !FIsInSight || !FDocument) return;
  if (FHost.GetApplicationState() != TApplicationState::Running) return;
  if (FDocument->IsPrinting() || !FDocument->ObjectsDB().GetDBState().IsEmpty()) return;
  // The flag must also be cleared after an exception. Otherwise the translation would fail again
  // whenever the program is idle.
  const base::ScopeGuard done([this] { FNeedUpdate = false; });
  ShowText(TranslateDocument(),
           N_("This label has no native device. Choose one under \"Print\" or \"Memory card\" to "
              "see the program that it gets."));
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

void TfrmQuillanEditor::ShowText(const QString& text, const char* whyEmpty) {
  SetText(*FEditor, whyEmpty, "placeholderText");
  FEditor->ShowProgram(text);
  FSelectAll->setEnabled(!text.isEmpty());
  FCopy->setEnabled(FEditor->textCursor().hasSelection());
}

bool TfrmQuillanEditor::eventFilter(QObject* watched, QEvent* event) {
  // The window is not activated when it only regains the focus after a dialog or menu was closed.
  if (event->type() == QEvent::FocusIn && OnActivate &&
      !base::IsOneOf(static_cast<QFocusEvent*>(event)->reason(), Qt::ActiveWindowFocusReason,
                     Qt::PopupFocusReason))
    OnActivate();
  return TfrmDock::eventFilter(watched, event);
}

}  // namespace orv
