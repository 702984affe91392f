// Loads and unloads plug-in packages, and knows the object of each. A package's code stays in
// memory until the program ends. For the user-interface thread.
#pragma once

#include <QPointer>
#include <QStringList>
#include <functional>
#include <vector>

#include "packages/framework/interfaces/host_interface.h"

namespace orv {

class ZELCOREPLUGINFRAMEWORK_EXPORT TzelPfPluginManager {
 public:
  struct TEntryPoints {
    void (*Register)();
    void (*UnRegister)();
  };

  TzelPfPluginManager() = default;
  TzelPfPluginManager(const TzelPfPluginManager&) = delete;

  // Loads the packages of PackageList in its order. A missing file is skipped; a package that fails
  // is reported and skipped.
  void LoadAll();
  // Loads a package by its entry points. This also works for a package that is linked into the
  // program. Returns false if it has failed.
  bool Load(const QString& fileName, TEntryPoints entryPoints);
  void Unload(int index);
  // Unloads all packages, the last one first.
  void UnloadAll();

  int Count() const { return static_cast<int>(FPackages.size()); }
  // Returns the plug-in of a package, or null if it has not registered any.
  QObject* Plugins(int index) const { return FPackages.at(index).Plugin; }
  const QString& PackageName(int index) const { return FPackages.at(index).FileName; }
  // Returns the index of a package, or -1 if it is not loaded. Letter case does not matter.
  int PackageIndex(const QString& fileName) const;
  // Returns whether the package's file exists but could not be loaded.
  bool HasFailed(const QString& fileName) const { return FFailed.contains(fileName); }

  // The plug-ins that have the interface, in the order of loading.
  template <typename Interface>
  std::vector<Interface*> All() const {
    std::vector<Interface*> found;
    for (const TPackage& package : FPackages)
      if (auto* const plugin = qobject_cast<Interface*>(package.Plugin)) found.push_back(plugin);
    return found;
  }

  // Called by the services object: notes the plug-in of the package that is being loaded.
  void RegisterPlugin(QObject& plugin);
  void UnRegisterPlugin(const QObject& plugin);

  QStringList PackageList;  // file names without a folder
  QString PluginsFolder;
  static inline const QString kPackageExtension = QStringLiteral(".bpl");
  TApplicationState ApplicationState = TApplicationState::Starting;

  std::function<bool(const QString& fileName)> OnLoadAllPackage;  // false skips the package
  std::function<void(QObject& plugin, const QString& fileName)> OnBeforePackageUnloaded;
  std::function<void(const QString& message)> OnErrorMessage;

 private:
  struct TPackage {
    QString FileName;
    TEntryPoints EntryPoints;
    QPointer<QObject> Plugin;
  };

  void LoadFile(const QString& fileName);
  void Fail(const QString& fileName, const QString& reason);

  std::vector<TPackage> FPackages;
  QStringList FFailed;
};

}  // namespace orv
