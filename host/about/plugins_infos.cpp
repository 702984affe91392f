#include "host/about/plugins_infos.h"

#include <QDir>

#include "packages/framework/interfaces/plugin_interfaces.h"
#include "packages/framework/plugins/plugin_manager.h"

namespace orv {

using enum TzelPluginConfigStatus;

TPluginsInfos::TPluginsInfos(const TzelPfPluginManager& manager) : FFolder(manager.PluginsFolder) {
  for (int i = 0; i < manager.Count(); ++i) {
    const auto* const plugin = qobject_cast<IzelpfPlugin*>(manager.Plugins(i));
    FItems.push_back({manager.PackageName(i), plugin ? plugin->GetDescription() : QString(),
                      plugin ? plugin->GetVersion() : QString(), zelpcsOK});
  }
  for (const QString& name : manager.PackageList) {
    if (FindByPackageName(name) < 0)
      FItems.push_back(
          {.Filename = name, .Status = manager.HasFailed(name) ? zelpcsFailed : zelpcsNotFound});
  }
}

int TPluginsInfos::FindByPackageName(const QString& name) const {
  for (int i = 0; i < Count(); ++i)
    if (FItems[i].Filename.compare(name, Qt::CaseInsensitive) == 0) return i;
  return -1;
}

void TPluginsInfos::Add(const QString& fileName) {
  if (const int index = FindByPackageName(fileName); index >= 0)
    FItems[index].Status = zelpcsNeedRestart;
  else
    FItems.push_back({fileName});
}

void TPluginsInfos::MarkForRemoval(int index) {
  FItems.at(index).Status = zelpcsDelete;
}

void TPluginsInfos::Move(int from, int to) {
  TPluginInfoRec moved = FItems.at(from);
  FItems.erase(FItems.begin() + from);
  FItems.insert(FItems.begin() + std::clamp(to, 0, Count()), std::move(moved));
}

QStringList TPluginsInfos::PackagesList() const {
  QStringList names;
  for (const TPluginInfoRec& item : FItems)
    if (item.Status != zelpcsDelete) names += item.Filename;
  return names;
}

QStringList TPluginsInfos::AvailablePackages() const {
  QStringList names =
      QDir(FFolder).entryList({u'*' + TzelPfPluginManager::kPackageExtension}, QDir::Files);
  // A plug-in that was marked for removal can be restored, even if its file is gone.
  for (const TPluginInfoRec& item : FItems)
    if (item.Status == zelpcsDelete && !names.contains(item.Filename, Qt::CaseInsensitive))
      names += item.Filename;
  const QStringList listed = PackagesList();
  names.removeIf([&](const QString& name) { return listed.contains(name, Qt::CaseInsensitive); });
  return names;
}

}  // namespace orv
