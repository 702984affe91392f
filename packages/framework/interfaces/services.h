// The object with which plug-ins register their objects, and its services for all kinds of
// plug-ins. The other services are in device_services.h, role_services.h and model_services.h. A
// plug-in still owns the objects that it registers. Must be used on the user interface's thread.
#pragma once

#include <QObject>
#include <QStringList>

#include "zelcorepluginframework_export.h"

namespace orv {

class TzelColorManagementProperties;
struct TzelHostIdentity;

// The host's services object; null outside the host.
ZELCOREPLUGINFRAMEWORK_EXPORT extern QObject* ApplicationServices;

// An interface of ApplicationServices, null outside the host:
// Service<IZelVisualServices>()->RegisterModule(...).
template <typename Interface>
Interface* Service() {
  return qobject_cast<Interface*>(ApplicationServices);
}

class IZelPluginServices {
 public:
  // Called while the plug-in's package is being loaded or unloaded.
  virtual void RegisterPlugin(QObject& plugin) = 0;
  virtual void UnRegisterPlugin(QObject& plugin) = 0;

 protected:
  ~IZelPluginServices() = default;
};

class IZelHostVersionServices {
 public:
  virtual TzelHostIdentity GetHostVersion() const = 0;

 protected:
  ~IZelHostVersionServices() = default;
};

class IZelVisualServices {
 public:
  // Ignores an object that is no IZelVisualModule.
  virtual void RegisterModule(QObject& plugin, const QString& description) = 0;
  virtual void UnRegisterModule(QObject& plugin) = 0;
  virtual QObjectList GetVisualModules() const = 0;

 protected:
  ~IZelVisualServices() = default;
};

class IZelMessagesServices {
 public:
  virtual void RegisterForHostAppMessages(const QObject* plugin, QObject& window) = 0;
  virtual void UnRegisterForHostAppMessages(const QObject* plugin, const QObject& window) = 0;
  virtual QWidget* MainHandle() const = 0;

 protected:
  ~IZelMessagesServices() = default;
};

class IZelDebugPluginServices {
 public:
  virtual void RegisterDebug(QObject& plugin, const QString& description) = 0;
  virtual void UnRegisterDebug(QObject& plugin) = 0;

 protected:
  ~IZelDebugPluginServices() = default;
};

// A filter is a text such as "PDF file (*.pdf)|*.pdf", which is also its translation key.
class IZelImportFilterServices {
 public:
  virtual void RegisterImportFilter(QObject& plugin, const QStringList& filters) = 0;
  virtual void UnRegisterImportFilter(QObject& plugin, const QStringList& filters) = 0;

 protected:
  ~IZelImportFilterServices() = default;
};

class IZelExportFilterServices {
 public:
  virtual void RegisterExportFilter(QObject& plugin, const QStringList& filters) = 0;
  virtual void UnRegisterExportFilter(QObject& plugin, const QStringList& filters) = 0;
  virtual void UnRegisterExportPlugin(QObject& plugin) = 0;
  virtual QObject* GetExportPlgByFilter(const QString& filter) const = 0;

 protected:
  ~IZelExportFilterServices() = default;
};

class IZelMiscServices {
 public:
  // Shortens a file name to `maxLen` pixels in the font of alerts.
  virtual QString MinimizeFileNameForAlert(const QString& fileName, int maxLen) const = 0;

 protected:
  ~IZelMiscServices() = default;
};

class IzelColorManagementServices {
 public:
  // Shows the dialog, which changes both arguments when the user confirms it.
  virtual void ShowColorManagementForm(TzelColorManagementProperties& properties,
                                       QStringList& pictureSplitCustomColors) = 0;

 protected:
  ~IzelColorManagementServices() = default;
};

}  // namespace orv

Q_DECLARE_INTERFACE(orv::IZelPluginServices, "{9AE4B557-E81B-4738-8997-49513B10DCC4}")
Q_DECLARE_INTERFACE(orv::IZelHostVersionServices, "{20E2D9EE-4688-4528-97DB-06BFB041FEB4}")
Q_DECLARE_INTERFACE(orv::IZelVisualServices, "{63528CD4-9E18-44EA-899F-E02C6D96D0DC}")
Q_DECLARE_INTERFACE(orv::IZelMessagesServices, "{CD52FFEF-1BBA-4F2C-B3CF-76F1029CD3AE}")
Q_DECLARE_INTERFACE(orv::IZelDebugPluginServices, "{EFCD1228-A097-43CB-A968-02D70FF1C576}")
Q_DECLARE_INTERFACE(orv::IZelImportFilterServices, "{8E2AC280-2288-4DEB-B5BD-CC2EC460A4A4}")
Q_DECLARE_INTERFACE(orv::IZelExportFilterServices, "{72F342A0-799B-40AE-876C-B942E42D44C5}")
Q_DECLARE_INTERFACE(orv::IZelMiscServices, "{C3756249-7754-45D8-AEA2-D9626F0CB20A}")
Q_DECLARE_INTERFACE(orv::IzelColorManagementServices, "{2AFA4FDC-11E7-4C61-8908-98B0E393622A}")
