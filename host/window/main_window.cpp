// The main window's life, from its creation to the end of the program.
#include "host/window/main_window.h"

#include <QApplication>
#include <QCloseEvent>
#include <QDrag>
#include <QFileInfo>
#include <QStackedWidget>
#include <QThread>
#include <QTimer>

#include "common/app_name.h"
#include "common/computer/computer_infos.h"
#include "common/text/translate.h"
#include "host/alerts/desktop_alert.h"
#include "host/command_line/arguments.h"
#include "host/files/document_events.h"
#include "host/printing/print_road.h"
#include "host/services/app_services.h"
#include "host/settings/broken_file.h"
#include "host/settings/config_file.h"
#include "host/settings/host_settings.h"
#include "host/settings/plugin_list.h"
#include "host/window/idle_timer.h"
#include "host/window/office_hints.h"
#include "host/window/status_bar.h"
#include "packages/framework/documents/documents.h"
#include "packages/framework/forms/showing_errors.h"
#include "packages/framework/ribbon/ribbon.h"
#include "packages/framework/translation/texts.h"

namespace orv {
namespace {

using namespace Qt::StringLiterals;
using namespace std::chrono_literals;

const QString kDockLayout = u"DockLayout"_s;

void EndDragAndMenus() {
  QDrag::cancel();
  for (QWidget* menu = QApplication::activePopupWidget(); menu && menu->close();)
    menu = QApplication::activePopupWidget();
}

}  // namespace

TfrmMain::TfrmMain(THostSettings& settings, const QStringList& startupParameters)
    : FSettings(settings),
      FStartupParameters(startupParameters),
      FServices(std::make_unique<TzelAppServices>(FPluginManager, *this)),
      FDocuments(std::make_unique<TzelDocuments>(FPluginManager)),
      FPrintRoad(std::make_unique<TPrintRoad>(*this, *FServices, settings)),
      FAlerts(std::make_unique<TAlertStack>(*this)),
      FOfficeHints(std::make_unique<TzelRegisterForOfficeHint>(settings)),
      FDocumentCommands(*this, *FDocuments, *FServices, settings),
      FCommandFiles(*this, FDocumentCommands, FServices->ImportFilterList(), [this] { Print(); }),
      FRibbon(new TzelRibbonBar),
      FChildWindows(new QStackedWidget),
      FStatusBar(new TMainStatusBar) {
  setObjectName(u"frmMain"_s);
  KeepTranslated(*this, "title", [this] {
    setWindowTitle(TzelUtils::GetAppCommercialName(u"ORV"_s, false) + Tr(" - Host Application -"));
  });
  if (HasOption(startupParameters, "NOCONFIGSAVING") || HasOption(startupParameters, "OPENFILE"))
    settings.SaveConfiguration = false;
  FStorage.AppStorage = &settings.Ini();

  SetUpPluginManager(FPluginManager, *this);
  AnswerDocumentEvents(*FDocuments, *this, *FServices);
  FServices->RegisterForHostAppMessages(this, *this);
  FServices->OnPrint = [this](const auto& command) { return FPrintRoad->DoPrint(command); };
  FServices->OnShowColorManagement = std::bind_front(&TfrmMain::ShowColorManagement, this);

  CreateActions();
  CreateRibbon();
  setMenuWidget(FRibbon);
  setCentralWidget(FChildWindows);
  setStatusBar(FStatusBar);
  connect(FStatusBar, &TMainStatusBar::SpoolerClicked, &Action("actShowSpooler"),
          &QAction::trigger);
  connect(FDocuments.get(), &TzelDocuments::Changed, this, &TfrmMain::UpdateActions);

  resize(1200, 760);
  if (!FStorage.RestorePlacement()) setWindowState(Qt::WindowMaximized);
  restoreState(QByteArray::fromBase64(FStorage.ReadString(kDockLayout).toLatin1()));
}

TfrmMain::~TfrmMain() {
  ShutDown();
}

void TfrmMain::LoadPlugins(const TLoadProgress& progress) {
  const QFileInfo named(OptionValue(FStartupParameters, "PLUGINS"));
  FPluginListFile =
      named.isFile() ? named.absoluteFilePath() : TzelHostAppUtils::UserPluginsListFile();
  TzelHostAppUtils::LoadPluginsList(FPluginListFile, FPluginManager.PackageList);
  FPluginManager.LoadAll();
  StartPlugins(FPluginManager, *this, progress);
  Action("actSaveToCF").setVisible(FServices->StandalonePluginExists());
  UpdateActions();
}

void TfrmMain::LoadConfiguration() {
  FConfigFile =
      std::make_unique<TConfigFile>(TzelSystemFolders().GetZelUserIniFilePath() + u"zel.xml"_s);
  FRibbon->SetExpanded(FSettings.MenuState);
  FDocuments->GenerateBakFile = FSettings.BakFile;
  LoadCommonSettings();
  try {
    FConfigFile->LoadDevices(FServices->GetDevicesList());
    FConfigFile->LoadGlobalSettings(FSettings.AppUserSettings);
    FConfigFile->LoadMRUFiles(FDocuments->MRUFiles());
  } catch (const std::exception& error) {
    FConfigFile->MarkAsBroken();
    LogError(this, QString::fromUtf8(error.what()));
  }
  if (FConfigFile->IsBroken())
    WarnOfBrokenFile(
        *this, Tr("Your printers, recent files and settings could not be read and were reset."),
        FConfigFile->FileName());
  std::function<void()>& recentFilesChanged = FDocuments->MRUFiles().OnChange;
  recentFilesChanged = [this, tellPlugins = recentFilesChanged] {
    tellPlugins();
    try {
      SaveConfiguration(TConfigPart::RecentFiles);
    } catch (const std::exception& error) {
      // This is only logged, because the user is opening or saving a label. The list is saved again
      // when the program closes.
      LogError(this, QString::fromUtf8(error.what()));
    }
  };
  if (GetAppStyle() != TzelAppStyle::Silver) SetAppStyle(GetAppStyle());
  FServices->TellDevicesLoaded();
}

void TfrmMain::SaveConfiguration(TConfigPart part) {
  if (!FSettings.SaveConfiguration || !FConfigFile) return;
  switch (part) {
    case TConfigPart::Devices:
      FConfigFile->SaveDevices(FServices->GetDevicesList());
      break;
    case TConfigPart::PluginList:
      TzelHostAppUtils::SavePluginsList(FPluginListFile, FPluginManager.PackageList);
      break;
    case TConfigPart::RecentFiles:
      FConfigFile->SaveMRUFiles(FDocuments->MRUFiles());
      break;
    case TConfigPart::GlobalSettings:
      FConfigFile->SaveGlobalSettings(FSettings.AppUserSettings);
      break;
  }
  FSettings.MenuState = FRibbon->Expanded();
  FSettings.Save();
}

bool TfrmMain::event(QEvent* event) {
  // The user may press Ctrl+S right after typing, before Idle has enabled the command.
  if (event->type() == QEvent::ShortcutOverride) UpdateActions();
  return QMainWindow::event(event);
}

void TfrmMain::showEvent(QShowEvent* event) {
  QMainWindow::showEvent(event);
  if (!std::exchange(FWasShown, true)) PostMessage(this, WM_HOSTAFTERSHOW);
}

void TfrmMain::AfterShow() {
  FPluginManager.ApplicationState = TApplicationState::Running;
  for (auto* const plugin : FPluginManager.All<IZelServicePlugin>())
    Run([&] { plugin->ApplicationReadyToStart(); });
  for (auto* const plugin : FPluginManager.All<IZelVisualModule>())
    Run([&] { plugin->AfterShowPlug(this); });

  const TzelMessagesListeners& listeners = TzelMessagesListeners::OfHost();
  listeners.PostMessageToListeners({WM_APPSTYLECHANGED, static_cast<int>(GetAppStyle())});
  FRibbon->SetActivePage(FRibbon->Pages().front());
  listeners.PostMessageToListeners({WM_PRINTERSETTINGSCHANGED, GetNativeDevicesCount()});
  FIdleTimer = std::make_unique<TIdleTimer>([this] { Idle(); });
  FCommandFiles.CheckCommandLine(FStartupParameters);
}

void TfrmMain::CheckCommandLine(const QStringList& arguments) {
  setWindowState(windowState() & ~Qt::WindowMinimized);
  raise();
  activateWindow();
  FCommandFiles.CheckCommandLine(arguments);
}

void TfrmMain::Idle() {
  UpdateActions();
  ResumeWaitingCommands();
  if (FPrintRoad->IsBusy()) return;
  for (auto* const plugin : FPluginManager.All<IZelServicePlugin>()) {
    try {
      plugin->OnIdle();
    } catch (const std::exception& error) {
      // The error is only logged. A message box would appear again each time it is closed.
      LogError(this, QString::fromUtf8(error.what()));
    }
  }
}

void TfrmMain::Run(const std::function<void()>& command) {
  RunShowingErrors(this, command);
}

void TfrmMain::closeEvent(QCloseEvent* event) {
  // Closing the program would delete a dialog that is still open.
  bool canClose = !FPrintRoad->IsBusy() && !QApplication::activeModalWidget();
  if (canClose && QThread::currentThread()->loopLevel() > 1) {
    // A drag or an open menu has an event loop of its own, inside an event of its widget. Unloading
    // the plug-ins now would delete that widget, so the window closes when the event has ended.
    EndDragAndMenus();
    QTimer::singleShot(50ms, this, &QWidget::close);
    return event->ignore();
  }
  const qsizetype waitingFiles = FCommandFiles.WaitingCount();
  for (auto* const plugin : FPluginManager.All<IZelPlugin>())
    if (canClose) plugin->CloseQuery(canClose);
  // While the user answered questions about unsaved changes, another instance has passed a file to
  // open.
  if (FCommandFiles.WaitingCount() > waitingFiles) canClose = false;
  event->setAccepted(canClose);
  if (!canClose || GetApplicationState() == TApplicationState::ShuttingDown) return;

  emit Closing();
  SendMessage(this, WM_HOSTAPPSHUTDOWN);
  FStorage.SavePlacement();
  FStorage.WriteString(kDockLayout, QString::fromLatin1(saveState().toBase64()));
  ShutDown();
  Run([this] { SaveConfiguration(TConfigPart::GlobalSettings); });
}

void TfrmMain::ShutDown() {
  FPluginManager.ApplicationState = TApplicationState::ShuttingDown;
  FIdleTimer.reset();
  FPluginManager.UnloadAll();
  // The host's dialogs store their values when they are deleted, so this must happen now.
  while (auto* const dialog = findChild<QDialog*>(QString(), Qt::FindDirectChildrenOnly))
    delete dialog;
}

}  // namespace orv
