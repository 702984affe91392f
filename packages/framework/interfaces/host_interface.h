// The host as its plug-ins see it. Logging may be called on any thread, the rest only on that of
// the user interface.
#pragma once

#include <QIcon>
#include <QObject>
#include <chrono>

#include "packages/framework/forms/form.h"
#include "packages/framework/interfaces/log.h"
#include "packages/framework/look/app_style.h"

class QDockWidget;

namespace orv {

class TzelComputerInfos;
class TzelDocument;
class TzelDocuments;
class TzelPage;
class TzelUserSettings;
struct TzelPrintQty;

enum class TApplicationState : uint8_t { Starting, Running, ShuttingDown };

// The kinds of alert. The long ones are larger and stay for ten seconds.
enum class TAlertKind : uint8_t { Information, Warning, LongWarning, Error, LongError };

enum class TNewDocumentAction {
  Plain,
  Command,  // through the wizard, unless the user has switched it off
  Wizard,
  EmptyLabel,     // the wizard's page of sizes
  ExistingLabel,  // the wizard's page of labels to copy
};

class IZelHostAppInterface {
 public:
  virtual TzelDocuments& GetDocuments() = 0;
  virtual TzelComputerInfos& GetComputerInfos() = 0;
  virtual TApplicationState GetApplicationState() const = 0;
  virtual const QStringList& GetStartupParameters() const = 0;
  virtual int GetNativeDevicesCount() const = 0;
  virtual const TzelPrintQty& GetLatestPrintQty() const = 0;
  // Whether the last shortcut was F4. The call resets this to false.
  virtual bool TakeF4Shortcut() = 0;

  // The user's settings.
  virtual TzelUserSettings& GetUserSettings() = 0;  // what new documents begin with
  virtual bool GetSaveConfiguration() const = 0;
  virtual TzelAppStyle GetAppStyle() const = 0;
  virtual bool GetExpertMode() const = 0;
  virtual bool GetShowShapeHint() const = 0;
  virtual bool GetLayoutNameInPictureChecksum() const = 0;

  // The main window: the parent of dialogs, and where host messages go.
  virtual QWidget* GetMainHandle() = 0;
  // Shows the plug-in's window in the whole area below the ribbon. The plug-in still has to delete
  // it.
  virtual void ShowChildWindow(QWidget& window) = 0;
  // Docks the window where the user left it. The first time it is hidden, and docks at the side
  // `area`.
  virtual void AddDockWindow(QDockWidget& window, Qt::DockWidgetArea area) = 0;
  // While shape hints are on, controls of the class are asked for their IzelOfficeHint.
  virtual void RegisterForOfficeHint(const QMetaObject& controlClass) = 0;
  virtual void UnRegisterForOfficeHint(const QMetaObject& controlClass) = 0;

  // Adds a page to the ribbon, which owns it. The page has no tab until ShowPage.
  virtual void AddPage(TzelPage* page) = 0;
  virtual void ActivatePage(TzelPage* page) = 0;
  virtual void HidePage(TzelPage* page) = 0;
  virtual void ShowPage(TzelPage* page) = 0;
  virtual void RemovePage(TzelPage* page) = 0;

  // The commands from here on run after the caller has returned to the event loop.
  virtual void NewDocument(TNewDocumentAction action) = 0;
  virtual void OpenDocument() = 0;
  virtual void OpenSample() = 0;
  virtual void OpenAndPrint() = 0;
  virtual void OpenFileAndPrint(const QString& fileName) = 0;
  virtual void ShowDevices(bool documentDevices) = 0;
  virtual void ShowSettings() = 0;

  // The commands from here on run at once. SaveAs returns true when the document was saved as a
  // label, and not when it was exported.
  virtual bool SaveAs(TzelDocument& document) = 0;
  virtual void ShowDevicesList() = 0;
  virtual void ShowSupportMail() = 0;
  virtual TModalResult ShowDBPrintDialog(TzelDocument& document, TzelPrintQty& qty) = 0;
  virtual void ShowDBPrintDialogResults(TzelDocument& document) = 0;

  // Shows an alert in the corner of the window, which goes away by itself. A click on it brings
  // `plugin` to the front. The default picture is the program's icon, the default duration that of
  // the alert's kind.
  virtual void ShowDesktopAlert(QObject* plugin, const QString& text, const QIcon& picture,
                                TAlertKind kind, std::chrono::milliseconds duration = {},
                                bool logError = false) = 0;
  void ShowAlert(const QString& text) { ShowAlertPicture(text, {}); }
  void ShowAlertPicture(const QString& text, const QIcon& picture) {
    ShowDesktopAlert(nullptr, text, picture, TAlertKind::Information);
  }
  void ShowAlertFrom(const QObject* /*sender*/, const QString& text, const QIcon& picture) {
    ShowAlertPicture(text, picture);
  }
  void ShowAlertLogged(const QObject* sender, const QString& text, const QIcon& picture,
                       bool logError) {
    if (logError) LogError(sender, text);
    ShowAlertPicture(text, picture);
  }

  // Passes a log entry to every plug-in that logs.
  virtual void LogStr(const QObject* sender, const QString& text, int32_t number,
                      TzelKindOfLogMessage kind, TzelLogMethodSet methods) = 0;
  void LogError(const QObject* sender, const QString& text) {
    LogStr(sender, text, -1, TzelKindOfLogMessage::Debug, TzelLogMethod::Console);
  }
  void LogNumber(const QObject* sender, const QString& text, int32_t number) {
    LogKind(sender, text, number, TzelKindOfLogMessage::Information);
  }
  void LogKind(const QObject* sender, const QString& text, int32_t number,
               TzelKindOfLogMessage kind) {
    LogStr(sender, text, number, kind, {TzelLogMethod::Console, TzelLogMethod::Service});
  }

 protected:
  ~IZelHostAppInterface() = default;
};

}  // namespace orv

Q_DECLARE_INTERFACE(orv::IZelHostAppInterface, "{AEF3E4C2-646E-4B88-BAE9-D5BFD58CB790}")
