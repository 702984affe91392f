#include "packages/framework/plugins/plugin_manager.h"

#include <QDir>
#include <QLibrary>

#include "common/text/translate.h"

namespace orv {

void TzelPfPluginManager::LoadAll() {
  for (const QString& fileName : std::as_const(PackageList))
    if (PackageIndex(fileName) < 0 && (!OnLoadAllPackage || OnLoadAllPackage(fileName)))
      LoadFile(fileName);
}

void TzelPfPluginManager::LoadFile(const QString& fileName) {
  const QString path = QDir(PluginsFolder).filePath(QFileInfo(fileName).fileName());
  if (!QFileInfo(path).isFile()) return;
  QLibrary library(path);
  library.setLoadHints(QLibrary::PreventUnloadHint);
  const TEntryPoints entryPoints{library.resolve("Register"), library.resolve("UnRegister")};
  if (entryPoints.Register && entryPoints.UnRegister) {
    Load(fileName, entryPoints);
  } else {
    Fail(fileName, library.errorString());
  }
}

bool TzelPfPluginManager::Load(const QString& fileName, TEntryPoints entryPoints) {
  FPackages.push_back({fileName, entryPoints});
  try {
    entryPoints.Register();
    return true;
  } catch (const std::exception& error) {
    // Its module does not exist yet, so Unload must not destroy it.
    FPackages.back().Plugin = nullptr;
    Unload(Count() - 1);
    Fail(fileName, QString::fromUtf8(error.what()));
    return false;
  }
}

void TzelPfPluginManager::Fail(const QString& fileName, const QString& reason) {
  FFailed.append(fileName);
  if (!OnErrorMessage) return;
  OnErrorMessage(QString::asprintf(gettext("The plug-in %s cannot be loaded.\n%s"),
                                   qUtf8Printable(fileName), qUtf8Printable(reason)));
}

void TzelPfPluginManager::Unload(int index) {
  const TPackage package = FPackages.at(index);
  if (package.Plugin && OnBeforePackageUnloaded)
    OnBeforePackageUnloaded(*package.Plugin, package.FileName);
  FPackages.erase(FPackages.begin() + index);
  try {
    package.EntryPoints.UnRegister();
  } catch (const std::exception& error) {
    if (!OnErrorMessage) return;
    OnErrorMessage(QString::asprintf(gettext("Error during %s unload\r\n%s"),
                                     qUtf8Printable(package.FileName), error.what()));
  }
}

void TzelPfPluginManager::UnloadAll() {
  while (!FPackages.empty()) Unload(Count() - 1);
}

int TzelPfPluginManager::PackageIndex(const QString& fileName) const {
  for (int index = 0; index < Count(); ++index)
    if (PackageName(index).compare(fileName, Qt::CaseInsensitive) == 0) return index;
  return -1;
}

void TzelPfPluginManager::RegisterPlugin(QObject& plugin) {
  if (!FPackages.empty() && !FPackages.back().Plugin) FPackages.back().Plugin = &plugin;
}

void TzelPfPluginManager::UnRegisterPlugin(const QObject& plugin) {
  for (TPackage& package : FPackages)
    if (package.Plugin == &plugin) package.Plugin = nullptr;
}

}  // namespace orv
