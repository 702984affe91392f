#include "plugins/designer/designer.h"

#include "common/app_name.h"
#include "common/computer/computer_infos.h"
#include "common/text/translate.h"
#include "packages/framework/forms/task_dialog.h"
#include "packages/framework/interfaces/host_interface.h"
#include "packages/framework/interfaces/role_services.h"
#include "packages/framework/interfaces/services.h"
#include "plugins/designer/base/designer_context.h"
#include "plugins/designer/character_map/character_map.h"
#include "plugins/designer/code/ruvo_editor.h"
#include "plugins/designer/commands/menus.h"
#include "plugins/designer/commands/ribbon_pages.h"
#include "plugins/designer/commands/status_bar.h"
#include "plugins/designer/welcome/welcome_page.h"

namespace orv {

TzelDesigner::TzelDesigner()
    : TzelVisualPluginBaseClass({.ID = "orv.zelwerk.Designer",
                                 .Name = "Designer",
                                 .GUID = "{6A08B675-003B-4D5A-9724-B4C8C56F2AAE}",
                                 .Caption = N_("Designer"),
                                 .Hint = N_("Shows the designer"),
                                 .IconName = "label-document"}) {}

TzelDesigner::~TzelDesigner() {
  TzelDesigner::DestroyModule();
}

QString TzelDesigner::GetDescription() const {
  const QString product = TzelUtils::GetAppCommercialName(QStringLiteral("ORV"), false);
  return QString::asprintf(gettext("%s Designer"), qUtf8Printable(product));
}

void TzelDesigner::RegisterServices() {
  TzelVisualPluginBaseClass::RegisterServices();
  Service<IZelDesignerServices>()->RegisterDesigner(*this, GetDescription());
}

void TzelDesigner::UnRegisterServices() {
  Service<IZelDesignerServices>()->UnregisterDesigner(*this);
  TzelVisualPluginBaseClass::UnRegisterServices();
}

void TzelDesigner::Init(IZelHostAppInterface& hostApp) {
  TzelVisualPluginBaseClass::Init(hostApp);
  hostApp.GetComputerInfos().GetSystemFolders().SetTrailingPathDelimiter(true);
  DesignerContext() = {&hostApp, &IniFileStorage()};
  RegisterRuvoEditor();
  // Adds the ribbon's pages already now, so that they come before those of plug-ins loaded later.
  FDesignerPage = &AddPage(N_("Designer"));
  FArrangePage = &AddPage(N_("Arrange and view"));
}

TfrmDesMain& TzelDesigner::Window() {
  if (FWindow) return *FWindow;
  FWindow = new TfrmDesMain(*this);
  auto& actions = *new TDesignerActions(*FWindow);
  FillDesignerPage(*FDesignerPage, actions);
  FillArrangePage(*FArrangePage, actions);
  FillStatusBar(FWindow->StatusBar(), actions);
  FillDesignMenu(FWindow->DesignMenu(), actions);
  actions.Refresh();
  HostApp()->RegisterForOfficeHint(TLabelEditor::staticMetaObject);
  ShowMenuEntries();
  return *FWindow;
}

void TzelDesigner::AfterShowPlug(QWidget*) {
  Window();
  BringPluginToFront();
}

void TzelDesigner::ChangeZOrder() {
  if (FWindow) HostApp()->ShowChildWindow(*FWindow);
}

void TzelDesigner::CloseQuery(bool& canClose) {
  if (canClose && FWindow) canClose = FWindow->CloseAllDocuments();
}

void TzelDesigner::DestroyModule() {
  if (FWindow) {
    HostApp()->UnRegisterForOfficeHint(TLabelEditor::staticMetaObject);
    TfrmCharMap::SetCharMapVisible(FWindow, false);
    // Removes the ribbon pages first, because their controls refer to the window.
    RemoveMenuEntries();
    delete FWindow;
  }
  DesignerContext() = {};
}

void TzelDesigner::OnNewDocument(TzelDocument& document) {
  Window().NewDoc(document);
  BringPluginToFront();
}

void TzelDesigner::OnReOpenDocument(TzelDocument& document) {
  const QPointer guard(&document);
  ShowTaskDialog(HostApp()->GetMainHandle(),
                 {.Title = document.GetFilename(),
                  .Content = Tr("Document already opened (Design, Printing?). The shown document "
                                "will be the one in memory and can be different from the file"),
                  .Icon = QMessageBox::Warning});
  if (guard) OnNewDocument(document);
}

void TzelDesigner::OnActiveDocumentChange(TzelDocument* document) {
  if (FWindow && document) FWindow->ActivateDocument(*document);
}

void TzelDesigner::OnDocumentModified(TzelDocument& document) {
  if (FWindow) FWindow->DocumentModified(document);
}

void TzelDesigner::OnDocumentEvent(TzelDocument& document, TzelObjectsDBEventType type) {
  TframeDesigner* const frame = FWindow ? FWindow->GetTabByDocument(document) : nullptr;
  if (!frame) return;
  type == TzelObjectsDBEventType::zelobjdbLayoutProperties ? frame->LayoutPropertiesModified()
                                                           : frame->SetUserProperties();
}

void TzelDesigner::OnCloseQueryDocument(TzelDocument& document, bool& canClose) {
  if (FWindow) canClose = FWindow->CloseDocument(document);
}

void TzelDesigner::OnDocumentMRUChange() {
  if (FWindow) FWindow->WelcomePage().CreateRecentFileMenu();
}

}  // namespace orv
