#include "host/services/app_services.h"

#include <QApplication>

#include "common/text/translate.h"
#include "host/alerts/desktop_alert.h"

namespace orv {

void TzelAppServices::RegisterModule(QObject& plugin, const QString& description) {
  if (!qobject_cast<IZelVisualModule*>(&plugin)) return;
  FVisualModules.Register(plugin, description);
  emit VisualModulesChanged();
}

void TzelAppServices::UnRegisterModule(QObject& plugin) {
  FVisualModules.UnRegister(plugin);
  emit VisualModulesChanged();
}

QObjectList TzelAppServices::GetVisualModules() const {
  QObjectList modules;
  for (const auto& entry : FVisualModules.Entries()) modules.append(entry.Object);
  return modules;
}

void TzelAppServices::RegisterForHostAppMessages(const QObject* plugin, QObject& window) {
  TzelMessagesListeners::OfHost().RegisterMessagesListener(plugin, window);
}

void TzelAppServices::UnRegisterForHostAppMessages(const QObject* plugin, const QObject& window) {
  TzelMessagesListeners::OfHost().UnRegisterMessagesListener(plugin, window);
}

void TzelAppServices::RegisterDebug(QObject& plugin, const QString& description) {
  const std::lock_guard lock(FLogLock);
  FLogPlgList.Register(plugin, description);
}

void TzelAppServices::UnRegisterDebug(QObject& plugin) {
  const std::lock_guard lock(FLogLock);
  FLogPlgList.UnRegister(plugin);
}

void TzelAppServices::LogStr(const QObject* sender, const QString& text, int32_t number,
                             TzelKindOfLogMessage kind, TzelLogMethodSet methods) const {
  const std::lock_guard lock(FLogLock);
  for (const auto& entry : FLogPlgList.Entries())
    if (auto* const log = qobject_cast<IZelLogPlugin*>(entry.Object))
      log->LogStr(sender, text, number, kind, methods);
}

void TzelAppServices::AddFilters(TFileFilters& list, QObject& plugin, const QStringList& filters) {
  for (const QString& filter : filters)
    if (!list.Add(filter, plugin))
      FHostApp.ShowAlert(
          QString::asprintf(gettext("%s: duplicated filter"), qUtf8Printable(filter)));
}

void TzelAppServices::RegisterImportFilter(QObject& plugin, const QStringList& filters) {
  AddFilters(FImportFilterList, plugin, filters);
}

void TzelAppServices::UnRegisterImportFilter(QObject&, const QStringList& filters) {
  FImportFilterList.Remove(filters);
}

void TzelAppServices::RegisterExportFilter(QObject& plugin, const QStringList& filters) {
  AddFilters(FExportFilterList, plugin, filters);
}

void TzelAppServices::UnRegisterExportFilter(QObject&, const QStringList& filters) {
  FExportFilterList.Remove(filters);
}

void TzelAppServices::UnRegisterExportPlugin(QObject& plugin) {
  FExportFilterList.RemoveAllOf(plugin);
}

QObject* TzelAppServices::GetExportPlgByFilter(const QString& filter) const {
  return FExportFilterList.PluginOf(filter);
}

QString TzelAppServices::MinimizeFileNameForAlert(const QString& fileName, int maxLen) const {
  return MinimizeFileName(fileName, QApplication::font(), maxLen);
}

}  // namespace orv
