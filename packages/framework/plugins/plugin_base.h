// The bases of plug-in objects. A package has one such object, which lives from the package's
// Register to its UnRegister (see package.h). Descendants need Q_OBJECT, since they are found by
// their class names. For the user-interface thread.
#pragma once

#include <memory>

#include "packages/framework/interfaces/host_interface.h"
#include "packages/framework/interfaces/plugin_interfaces.h"
#include "packages/framework/messages/listeners.h"

namespace orv {

class TzelIniFile;

// The names and texts of a plug-in, which must be string literals.
struct TPluginIdentity {
  const char* ID;
  const char* Name;  // also the name of its settings files
  const char* GUID;
  const char* Description = "";  // a translation key, like the next two
  const char* Caption = "";
  const char* Hint = "";
  const char* IconName = "";  // a name for Icon()
  const char* Version = "1.0.0";
  const char* VersionText = "V 0.0 Development";
};

// The object's class name without its namespace.
ZELCOREPLUGINFRAMEWORK_EXPORT QString ClassNameOf(const QObject& object);

class ZELCOREPLUGINFRAMEWORK_EXPORT TzelPluginBaseClass : public QObject,
                                                          public IzelpfPlugin,
                                                          public IZelPlugin {
  Q_OBJECT
  Q_INTERFACES(orv::IzelpfPlugin orv::IZelPlugin)

 public:
  explicit TzelPluginBaseClass(const TPluginIdentity& identity);
  ~TzelPluginBaseClass() override;

  // Registers the services of the plug-in with ApplicationServices. The plug-in itself is
  // registered elsewhere. It is only called within the host.
  virtual void RegisterServices() {}
  virtual void UnRegisterServices() {}

  QString GetPluginID() const override;
  QString GetPluginName() const override;
  QString GetPluginGUID() const override;
  QString GetVersion() const override;
  QString GetDescription() const override;
  // The caption, or the description when there is no caption.
  QString GetCaption() const override;
  QString GetHint() const override;
  QIcon GetPluginIcon() const override;
  QString plgVersion() const;

  void CreateModule(QWidget&) override {}
  // Overrides must call this function first.
  void Init(IZelHostAppInterface& hostApp) override { FHostApp = &hostApp; }
  void CloseQuery(bool&) override {}
  void AppShutDown() override {}
  void DestroyModule() override {}

  void RegisterNotifyWindow(const QObject* owner, QObject& window) override;
  void UnRegisterNotifyWindow(const QObject* owner, const QObject& window) override;
  void PostToNotifyWindows(const THostMessage& message) const;
  // Registers the window for the host's broadcasts, for as long as it lives.
  void RegisterHostMessageListener(QObject& window) const;

  // The host; null before Init.
  IZelHostAppInterface* HostApp() const { return FHostApp; }

  QString GetPluginUserIniFileName() const;
  QString GetPluginCommonIniFileName() const;
  // The user's settings file, in which the plug-in's windows remember their state. It is written
  // when the plug-in ends, unless the host saves no configuration.
  TzelIniFile& IniFileStorage();

 private:
  TPluginIdentity FIdentity;
  IZelHostAppInterface* FHostApp = nullptr;
  TzelMessagesListeners FNotifyWindows;
  std::unique_ptr<TzelIniFile> FIniFileStorage;
};

// The base class of plug-ins that follow the documents and the life of the program.
class ZELCOREPLUGINFRAMEWORK_EXPORT TzelSVCPluginBaseClass : public TzelPluginBaseClass,
                                                             public IZelServicePlugin,
                                                             public IZelDocumentListener {
  Q_OBJECT
  Q_INTERFACES(orv::IZelServicePlugin orv::IZelDocumentListener)

 public:
  using TzelPluginBaseClass::TzelPluginBaseClass;
};

}  // namespace orv
