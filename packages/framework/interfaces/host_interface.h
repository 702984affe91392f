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

// The kinds of alerts. Long ones are larger and visible for ten seconds.
enum class TAlertKind : uint8_t { Information, Warning, LongWarning, Error, LongError };

enum class TNewDocumentAction {
  Plain,
  Command,  // uses the wizard, unless the user has disabled it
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
  // Returns whether the last shortcut was F4, and resets this state.
  virtual bool TakeF4Shortcut() = 0;

  virtual TzelUserSettings& GetUserSettings() = 0;  // the defaults for new documents
  virtual bool GetSaveConfiguration() const = 0;
  virtual TzelAppStyle GetAppStyle() const = 0;
  virtual bool GetExpertMode() const = 0;
  virtual bool GetShowShapeHint() const = 0;
  virtual bool GetLayoutNameInPictureChecksum() const = 0;

  // Returns the main window. It is the parent of dialogs and receives the host messages.
  virtual QWidget* GetMainHandle() = 0;
  // Shows the window of a plug-in in the whole area below the ribbon. The plug-in must delete it.
  virtual void ShowChildWindow(QWidget& window) = 0;
  // Docks the window in the position where the user has left it. The first time, it is docked at
  // the side `area` and hidden.
  virtual void AddDockWindow(QDockWidget& window, Qt::DockWidgetArea area) = 0;
  // Registers a class of controls. While shape hints are enabled, their IzelOfficeHint is used.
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

  // Shows a message in the corner of the window, which disappears automatically. Clicking it brings
  // `plugin` to the front. The default picture is the icon of the program, and the default duration
  // is that of the alert's kind.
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
