// The host's implementation of ApplicationServices. This last layer adds everything that requires
// the main window: its file types, visual modules, listeners and log.
#pragma once

#include <mutex>

#include "host/services/device_services.h"
#include "host/services/file_filters.h"

namespace orv {

class TzelAppServices : public TDeviceServices,
                        public IZelVisualServices,
                        public IZelMessagesServices,
                        public IZelDebugPluginServices,
                        public IZelImportFilterServices,
                        public IZelExportFilterServices,
                        public IZelMiscServices,
                        public IzelColorManagementServices {
  Q_OBJECT
  Q_INTERFACES(orv::IZelVisualServices orv::IZelMessagesServices orv::IZelDebugPluginServices
                   orv::IZelImportFilterServices orv::IZelExportFilterServices orv::IZelMiscServices
                       orv::IzelColorManagementServices)

 public:
  using TDeviceServices::TDeviceServices;

  void RegisterModule(QObject& plugin, const QString& description) override;
  void UnRegisterModule(QObject& plugin) override;
  QObjectList GetVisualModules() const override;

  void RegisterForHostAppMessages(const QObject* plugin, QObject& window) override;
  void UnRegisterForHostAppMessages(const QObject* plugin, const QObject& window) override;
  QWidget* MainHandle() const override { return FHostApp.GetMainHandle(); }

  void RegisterDebug(QObject& plugin, const QString& description) override;
  void UnRegisterDebug(QObject& plugin) override;
  // Passes the entry to all plug-ins that log. May be called on any thread.
  void LogStr(const QObject* sender, const QString& text, int32_t number, TzelKindOfLogMessage kind,
              TzelLogMethodSet methods) const;

  void RegisterImportFilter(QObject& plugin, const QStringList& filters) override;
  void UnRegisterImportFilter(QObject& plugin, const QStringList& filters) override;
  const TFileFilters& ImportFilterList() const { return FImportFilterList; }

  void RegisterExportFilter(QObject& plugin, const QStringList& filters) override;
  void UnRegisterExportFilter(QObject& plugin, const QStringList& filters) override;
  void UnRegisterExportPlugin(QObject& plugin) override;
  QObject* GetExportPlgByFilter(const QString& filter) const override;
  const TFileFilters& ExportFilterList() const { return FExportFilterList; }

  QString MinimizeFileNameForAlert(const QString& fileName, int maxLen) const override;

  void ShowColorManagementForm(TzelColorManagementProperties& properties,
                               QStringList& pictureSplitCustomColors) override {
    if (OnShowColorManagement) OnShowColorManagement(properties, pictureSplitCustomColors);
  }
  std::function<void(TzelColorManagementProperties&, QStringList&)> OnShowColorManagement;

 signals:
  void VisualModulesChanged();

 private:
  void AddFilters(TFileFilters& list, QObject& plugin, const QStringList& filters);

  TPluginRegistry<> FVisualModules;
  TFileFilters FImportFilterList;
  TFileFilters FExportFilterList;
  // Held while a plug-in logs, so that it is not unregistered and ended meanwhile.
  mutable std::recursive_mutex FLogLock;
  TPluginRegistry<> FLogPlgList;
};

}  // namespace orv
