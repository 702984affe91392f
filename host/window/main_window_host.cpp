// Implements the host interface for plug-ins.
#include <QDockWidget>
#include <QStackedWidget>

#include "common/computer/computer_infos.h"
#include "host/alerts/desktop_alert.h"
#include "host/printing/print_road.h"
#include "host/services/app_services.h"
#include "host/settings/host_settings.h"
#include "host/window/main_window.h"
#include "host/window/office_hints.h"
#include "packages/framework/ribbon/ribbon.h"

namespace orv {

TzelComputerInfos& TfrmMain::GetComputerInfos() {
  if (!FComputerInfos) FComputerInfos = std::make_unique<TzelComputerInfos>();
  return *FComputerInfos;
}

int TfrmMain::GetNativeDevicesCount() const {
  return FServices->GetDevicesList().Count2();
}

const TzelPrintQty& TfrmMain::GetLatestPrintQty() const {
  return FPrintRoad->LatestPrintQty();
}

TzelUserSettings& TfrmMain::GetUserSettings() {
  return FSettings.AppUserSettings.UserSettings;
}

bool TfrmMain::GetSaveConfiguration() const {
  return FSettings.SaveConfiguration;
}

TzelAppStyle TfrmMain::GetAppStyle() const {
  return FSettings.AppUserSettings.AppStyle;
}

bool TfrmMain::GetExpertMode() const {
  return FSettings.ExpertMode;
}

bool TfrmMain::GetShowShapeHint() const {
  return FSettings.ShowShapeHint;
}

bool TfrmMain::GetLayoutNameInPictureChecksum() const {
  return FSettings.AppUserSettings.LayoutNameInPictureChecksum;
}

void TfrmMain::ShowChildWindow(QWidget& window) {
  if (FChildWindows->indexOf(&window) < 0) {
    window.setWindowFlags(Qt::Widget);
    FChildWindows->addWidget(&window);
  }
  FChildWindows->setCurrentWidget(&window);
}

void TfrmMain::AddDockWindow(QDockWidget& window, Qt::DockWidgetArea area) {
  if (restoreDockWidget(&window)) return;
  addDockWidget(area, &window);
  window.hide();
}

void TfrmMain::RegisterForOfficeHint(const QMetaObject& controlClass) {
  FOfficeHints->RegisterClass(controlClass);
}

void TfrmMain::UnRegisterForOfficeHint(const QMetaObject& controlClass) {
  FOfficeHints->UnRegisterClass(controlClass);
}

void TfrmMain::AddPage(TzelPage* page) {
  FRibbon->AddPage(page);
  HidePage(page);
}

void TfrmMain::ActivatePage(TzelPage* page) {
  FRibbon->SetActivePage(page);
}

void TfrmMain::HidePage(TzelPage* page) {
  FRibbon->SetTabVisible(page, false);
}

void TfrmMain::ShowPage(TzelPage* page) {
  FRibbon->SetTabVisible(page, true);
}

void TfrmMain::RemovePage(TzelPage* page) {
  delete page;
}

void TfrmMain::NewDocument(TNewDocumentAction action) {
  PostMessage(this, {WM_HOSTNEWDOCUMENT, static_cast<int>(action)});
}

void TfrmMain::OpenFileAndPrint(const QString& fileName) {
  PostMessage(this, {WM_HOSTOPENANDPRINT, fileName});
}

void TfrmMain::ShowDevices(bool documentDevices) {
  PostMessage(this, {WM_HOSTSHOWDEVICES, documentDevices ? 1 : 0});
}

void TfrmMain::ShowDesktopAlert(QObject* plugin, const QString& text, const QIcon& picture,
                                TAlertKind kind, std::chrono::milliseconds duration,
                                bool logError) {
  if (logError) LogError(plugin, text);
  TAlert alert{text, picture, kind, duration};
  if (qobject_cast<IZelVisualModule*>(plugin)) {
    alert.OnClick = [guarded = QPointer(plugin)] {
      if (auto* const module = qobject_cast<IZelVisualModule*>(guarded))
        module->BringPluginToFront();
    };
  }
  FAlerts->Show(alert);
}

void TfrmMain::LogStr(const QObject* sender, const QString& text, int32_t number,
                      TzelKindOfLogMessage kind, TzelLogMethodSet methods) {
  FServices->LogStr(sender, text, number, kind, methods);
}

}  // namespace orv
