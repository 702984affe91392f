#include "plugins/output/viewer/viewer_plugin.h"

#include "common/files/ini_file.h"
#include "common/text/translate.h"
#include "packages/framework/documents/documents.h"

namespace orv {

TzelQuillanEditor::TzelQuillanEditor()
    : TzelVisualPluginBaseClass({.ID = "orv.zelwerk.QuillanEditor",
                                 .Name = "QuillanEditor",
                                 .GUID = "{3E5D0D0B-CA86-4E2F-85FA-41173DDC1093}",
                                 .Description = N_("Quillan Viewer"),
                                 .Hint = N_("Display the Quillan Viewer"),
                                 .IconName = "code-context"}) {}

void TzelQuillanEditor::AfterShowPlug(QWidget* sender) {
  if (FWindow) return FWindow->BringToFront();
  FWindow = new TfrmQuillanEditor(*HostApp(), sender);
  FWindow->GetjvFormStorage().AppStorage = &IniFileStorage();
  FWindow->OnActivate = [this] {
    if (HostApp()->GetApplicationState() != TApplicationState::ShuttingDown) BringPluginToFront();
  };
  const bool canClose =
      TzelIniFile(GetPluginCommonIniFileName())
          .ReadBool(QStringLiteral("General"), QStringLiteral("CanClosePlugin"), true);
  FWindow->setFeatures(FWindow->features().setFlag(QDockWidget::DockWidgetClosable, canClose));
  HostApp()->AddDockWindow(*FWindow, Qt::RightDockWidgetArea);
  if (!canClose) FWindow->BringToFront();

  TzelToolBar& buttons = AddPage(N_("QUILLAN Editor")).AddToolBar(N_("Editor"));
  buttons.AddLargeButton(FWindow->CopyAction());
  buttons.AddLargeButton(FWindow->SelectAllAction());
  ShowMenuEntries();
}

void TzelQuillanEditor::DestroyModule() {
  Follow(nullptr);
  RemoveMenuEntries();
  delete FWindow;
}

void TzelQuillanEditor::ChangeZOrder() {
  if (FWindow) FWindow->BringToFront();
}

void TzelQuillanEditor::OnIdle() {
  if (!FWindow) return;
  // The window releases a document before it is closed. If another plug-in has prevented that, the
  // document is shown again.
  Follow(HostApp()->GetDocuments().ActiveDocument());
  FWindow->DoTranslation();
}

bool TzelQuillanEditor::IsShown(const TzelDocument& document) const {
  return FWindow && FWindow->Document() == &document;
}

void TzelQuillanEditor::Follow(TzelDocument* document) {
  if (!FWindow || FWindow->Document() == document) return;
  TzelDocument* const former = FWindow->Document();
  FWindow->SetDocument(document);
  if (document) HostApp()->GetDocuments().Register(*document, *this);
  if (former) HostApp()->GetDocuments().Unregister(*former, *this);
}

void TzelQuillanEditor::OnCloseQueryDocument(TzelDocument& document, bool& /*canClose*/) {
  if (IsShown(document)) Follow(nullptr);
}

// Releases the document when no other plug-in uses it, so that it can be closed.
void TzelQuillanEditor::OnDocumentUnRegister(QObject& plugin, TzelDocument& document) {
  if (&plugin != this && IsShown(document) && document.RegisteredCount() == 1) Follow(nullptr);
}

void TzelQuillanEditor::OnDocumentModified(TzelDocument& document) {
  if (IsShown(document)) FWindow->DocumentModified();
}

}  // namespace orv
