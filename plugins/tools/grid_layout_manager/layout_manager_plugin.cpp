#include "plugins/tools/grid_layout_manager/layout_manager_plugin.h"

#include <QAction>

#include "common/computer/system_folders.h"
#include "common/files/ini_file.h"
#include "packages/framework/controls/command.h"
#include "packages/framework/translation/texts.h"

namespace orv::layouts {

TzelGridLayoutManager::TzelGridLayoutManager()
    : TzelVisualPluginBaseClass({.ID = "orv.zelwerk.GridLayoutManager",
                                 .Name = "GridLayoutManager",
                                 .GUID = "{B5728DB9-523C-463A-B0B4-E951D752745F}",
                                 .Description = N_("Layout table management"),
                                 .IconName = "table"}) {}

void TzelGridLayoutManager::Init(IZelHostAppInterface& hostApp) {
  TzelVisualPluginBaseClass::Init(hostApp);
  FCanClosePlugin =
      TzelIniFile(GetPluginCommonIniFileName()).ReadBool("General", "CanClosePlugin", true);
}

void TzelGridLayoutManager::AfterShowPlug(QWidget* sender) {
  if (!FWindow) CreateWindow(sender);
  FWindow->OpenDB();
}

void TzelGridLayoutManager::CloseQuery(bool& canClose) {
  if (FWindow && !FWindow->Post()) canClose = false;
}

void TzelGridLayoutManager::ChangeZOrder() {
  if (FWindow) FWindow->BringToFront();
}

void TzelGridLayoutManager::CreateWindow(QWidget* parent) {
  const TzelIniFile settings(GetPluginCommonIniFileName());
  FWindow = new TfrmGridLayoutManager(
      *this,
      {.DataLinkFile = TzelSystemFolders().GetPluginCommonIniFilePath() + GetPluginName() + ".udl",
       .LayoutTable = settings.ReadString("Database", "LayoutTable", {}),
       .LoginPrompt = settings.ReadBool("Database", "LoginPrompt", false)},
      parent);
  HostApp()->AddDockWindow(*FWindow, Qt::BottomDockWidgetArea);
  if (!FCanClosePlugin)
    FWindow->setFeatures(FWindow->features() & ~QDockWidget::DockWidgetClosable);
  AddMenuEntries();
}

void TzelGridLayoutManager::AddMenuEntries() {
  TfrmGridLayoutManager* const window = FWindow;
  QAction* const open = MakeAction(*window, {"actDBOpen", N_("Open"), "", "network-connect", "",
                                             [window] { window->OpenDB(); }});
  QAction* const close = MakeAction(*window, {"actDBClose", N_("Close"), "", "network-disconnect",
                                              "", [window] { window->CloseDB(); }});
  QAction* const refresh =
      MakeAction(*window, {"actdbRefresh", N_("Refresh"), "", "view-refresh", "", [this] {
                             FWindow->CloseDB();
                             FWindow->OpenDB();
                             BringPluginToFront();
                           }});
  SetHint(*open, N_("Open database"), N_("Database will be opened"));
  SetHint(*close, N_("Close the database"), N_("Database will be closed"));
  const auto enable = [=](bool isConnected) {
    open->setEnabled(!isConnected);
    close->setEnabled(isConnected);
    refresh->setEnabled(isConnected);
  };
  enable(false);
  connect(window, &TfrmGridLayoutManager::ConnectionChanged, window, enable);

  TzelPage& page = AddPage(N_("Table management"));
  SetHint(page, N_("DB table management"), N_("Here you can manage the content of the database"));
  TzelToolBar& bar = page.AddToolBar(N_("Database"));
  for (QAction* const action : {close, open, refresh}) bar.AddLargeButton(*action);
  ShowMenuEntries();
}

}  // namespace orv::layouts
