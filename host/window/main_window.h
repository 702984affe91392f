// The window of the program. It has no more than the ribbon and the status bar of its own:
// everything that edits or prints a label comes as a plug-in, to which this is the host.
//
// It starts in three steps: LoadPlugins, LoadConfiguration and show. Closing it asks the plug-ins,
// saves the settings and unloads them.
#pragma once

#include <QMainWindow>

#include "host/command_line/command_files.h"
#include "host/files/document_commands.h"
#include "host/loading/plugin_loading.h"
#include "packages/framework/interfaces/host_interface.h"
#include "packages/framework/messages/host_message.h"
#include "packages/framework/plugins/plugin_manager.h"

class QStackedWidget;

namespace orv {

class TAlertStack;
class TConfigFile;
class TIdleTimer;
class TMainStatusBar;
class TPrintRoad;
class TzelColorManagementProperties;
class TzelDevices;
class TzelRegisterForOfficeHint;
class TzelRibbonBar;

class TfrmMain : public QMainWindow, public IZelHostAppInterface {
  Q_OBJECT
  Q_INTERFACES(orv::IZelHostAppInterface)

 public:
  // Needs the started model and the open catalogues. The settings outlive it.
  TfrmMain(THostSettings& settings, const QStringList& startupParameters);
  ~TfrmMain() override;

  // Loads the packages in the list file, after the ones that were directly added to the plug-in
  // manager.
  void LoadPlugins(const TLoadProgress& progress);
  void LoadConfiguration();
  // Handles the command line that a second instance has handed over.
  void CheckCommandLine(const QStringList& arguments);
  bool EndsInFailure() const { return FCommandFiles.EndsInFailure(); }

  TzelPfPluginManager& PluginManager() { return FPluginManager; }
  TzelAppServices& Services() { return *FServices; }
  // The action with this name, such as "actPrint".
  QAction& Action(const char* name) const;

  TzelDocuments& GetDocuments() override { return *FDocuments; }
  TzelComputerInfos& GetComputerInfos() override;
  TApplicationState GetApplicationState() const override { return FPluginManager.ApplicationState; }
  const QStringList& GetStartupParameters() const override { return FStartupParameters; }
  int GetNativeDevicesCount() const override;
  const TzelPrintQty& GetLatestPrintQty() const override;
  bool TakeF4Shortcut() override { return std::exchange(FIsF4Shortcut, false); }

  TzelUserSettings& GetUserSettings() override;
  bool GetSaveConfiguration() const override;
  TzelAppStyle GetAppStyle() const override;
  bool GetExpertMode() const override;
  bool GetShowShapeHint() const override;
  bool GetLayoutNameInPictureChecksum() const override;

  QWidget* GetMainHandle() override { return this; }
  void ShowChildWindow(QWidget& window) override;
  void AddDockWindow(QDockWidget& window, Qt::DockWidgetArea area) override;
  void RegisterForOfficeHint(const QMetaObject& controlClass) override;
  void UnRegisterForOfficeHint(const QMetaObject& controlClass) override;

  void AddPage(TzelPage* page) override;
  void ActivatePage(TzelPage* page) override;
  void HidePage(TzelPage* page) override;
  void ShowPage(TzelPage* page) override;
  void RemovePage(TzelPage* page) override;

  void NewDocument(TNewDocumentAction action) override;
  void OpenDocument() override { PostMessage(this, WM_HOSTOPENDOCUMENT); }
  void OpenSample() override { PostMessage(this, WM_HOSTOPENSAMPLE); }
  void OpenAndPrint() override { PostMessage(this, WM_HOSTOPENANDPRINT); }
  void OpenFileAndPrint(const QString& fileName) override;
  void ShowDevices(bool documentDevices) override;
  void ShowSettings() override { PostMessage(this, WM_HOSTSHOWSETTINGS); }

  bool SaveAs(TzelDocument& document) override { return FDocumentCommands.SaveAs(document); }
  void ShowDevicesList() override { ConfigureDevices(false); }
  void ShowSupportMail() override;
  TModalResult ShowDBPrintDialog(TzelDocument& document, TzelPrintQty& qty) override;
  void ShowDBPrintDialogResults(TzelDocument& document) override;

  void ShowDesktopAlert(QObject* plugin, const QString& text, const QIcon& picture, TAlertKind kind,
                        std::chrono::milliseconds duration, bool logError) override;
  void LogStr(const QObject* sender, const QString& text, int32_t number, TzelKindOfLogMessage kind,
              TzelLogMethodSet methods) override;

 signals:
  // The program is about to end: all plug-ins and documents have agreed.
  void Closing();

 protected:
  bool event(QEvent* event) override;
  void showEvent(QShowEvent* event) override;
  void closeEvent(QCloseEvent* event) override;
  void customEvent(QEvent* event) override;

 private:
  enum class TConfigPart { Devices, PluginList, RecentFiles, GlobalSettings };

  // Defined in main_window.cpp.
  void AfterShow();
  void Idle();
  void SaveConfiguration(TConfigPart part);
  void ShutDown();
  // Executes a command. Exceptions are displayed.
  void Run(const std::function<void()>& command);

  // Defined in main_window_commands.cpp.
  void CreateActions();
  void CreateRibbon();
  void CreateApplicationMenu();
  void FillRecentFiles(QMenu& menu);
  void UpdateActions();
  void Print();
  void ShowHelp();

  // Defined in main_window_dialogs.cpp.
  void CreateDocument(TNewDocumentAction action);
  void ConfigureDevices(bool forceSystemDevices);
  void ConfigureDocumentDevices();
  void ShowDevicesDialog(TzelDevices* documentDevices, bool startsWithDocument);
  void EditSettings();
  void ShowAbout();
  void ShowColorManagement(TzelColorManagementProperties& properties, QStringList& customColors);

  // Defined in main_window_messages.cpp.
  bool IsBusy() const;
  bool HandleNotice(const THostMessage& message);
  void HandleCommand(const THostMessage& message);
  void ResumeWaitingCommands();
  void ShowWarnings();

  THostSettings& FSettings;
  const QStringList FStartupParameters;
  TFormStorage FStorage{*this};
  TzelPfPluginManager FPluginManager;
  QString FPluginListFile;
  std::unique_ptr<TzelAppServices> FServices;
  std::unique_ptr<TzelDocuments> FDocuments;
  std::unique_ptr<TConfigFile> FConfigFile;  // null until the configuration is loaded
  std::unique_ptr<TzelComputerInfos> FComputerInfos;
  std::unique_ptr<TPrintRoad> FPrintRoad;
  std::unique_ptr<TAlertStack> FAlerts;
  std::unique_ptr<TzelRegisterForOfficeHint> FOfficeHints;
  std::unique_ptr<TIdleTimer> FIdleTimer;
  TDocumentCommands FDocumentCommands;
  TCommandFiles FCommandFiles;

  TzelRibbonBar* FRibbon;
  QStackedWidget* FChildWindows;
  TMainStatusBar* FStatusBar;

  std::vector<std::unique_ptr<THostMessage>> FWaitingCommands;
  std::vector<TTaskMsgRec> FWarnings;
  int FDesignerTabIndex = 0;
  bool FIsF4Shortcut = false;
  bool FIsInCommand = false;
  bool FShowsWarnings = false;
  bool FWasShown = false;
};

}  // namespace orv
