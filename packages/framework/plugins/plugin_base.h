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

// All of them literals.
struct TPluginIdentity {
  const char* ID;
  const char* Name;  // also that of its settings files
  const char* GUID;
  const char* Description = "";  // a key, like the next two
  const char* Caption = "";
  const char* Hint = "";
  const char* IconName = "";  // as Icon takes it
  const char* Version = "1.0.0";
  const char* VersionText = "V 0.0 Development";
};

// Without its namespace.
ZELCOREPLUGINFRAMEWORK_EXPORT QString ClassNameOf(const QObject& object);

class ZELCOREPLUGINFRAMEWORK_EXPORT TzelPluginBaseClass : public QObject,
                                                          public IzelpfPlugin,
                                                          public IZelPlugin {
  Q_OBJECT
  Q_INTERFACES(orv::IzelpfPlugin orv::IZelPlugin)

 public:
  explicit TzelPluginBaseClass(const TPluginIdentity& identity);
  ~TzelPluginBaseClass() override;

  // What it registers with ApplicationServices beside itself. Called only inside the host.
  virtual void RegisterServices() {}
  virtual void UnRegisterServices() {}

  QString GetPluginID() const override;
  QString GetPluginName() const override;
  QString GetPluginGUID() const override;
  QString GetVersion() const override;
  QString GetDescription() const override;
  // Without one of its own, the description.
  QString GetCaption() const override;
  QString GetHint() const override;
  QIcon GetPluginIcon() const override;
  QString plgVersion() const;

  void CreateModule(QWidget&) override {}
  // A descendant calls this first.
  void Init(IZelHostAppInterface& hostApp) override { FHostApp = &hostApp; }
  void CloseQuery(bool&) override {}
  void AppShutDown() override {}
  void DestroyModule() override {}

  void RegisterNotifyWindow(const QObject* owner, QObject& window) override;
  void UnRegisterNotifyWindow(const QObject* owner, const QObject& window) override;
  void PostToNotifyWindows(const THostMessage& message) const;
  // For the host's broadcasts, as long as the window lives.
  void RegisterHostMessageListener(QObject& window) const;

  // Null before Init.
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

// One that follows the documents and the life of the program.
class ZELCOREPLUGINFRAMEWORK_EXPORT TzelSVCPluginBaseClass : public TzelPluginBaseClass,
                                                             public IZelServicePlugin,
                                                             public IZelDocumentListener {
  Q_OBJECT
  Q_INTERFACES(orv::IZelServicePlugin orv::IZelDocumentListener)

 public:
  using TzelPluginBaseClass::TzelPluginBaseClass;
};

}  // namespace orv
