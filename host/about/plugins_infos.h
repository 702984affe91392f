// The plug-in packages in their order of loading, with what has become of each.
#pragma once

#include <QStringList>
#include <vector>

namespace orv {

class TzelPfPluginManager;

enum class TzelPluginConfigStatus {
  zelpcsNotFound,
  zelpcsOK,
  zelpcsFailed,
  zelpcsNeedRestart,  // added by the user
  zelpcsDelete,       // removed by the user
};
inline constexpr const char* kPluginConfigStatusNames[] = {
    "zelpcsNotFound", "zelpcsOK", "zelpcsFailed", "zelpcsNeedRestart", "zelpcsDelete"};

struct TPluginInfoRec {
  QString Filename;
  QString Description;
  QString Version;
  TzelPluginConfigStatus Status = TzelPluginConfigStatus::zelpcsNeedRestart;
};

class TPluginsInfos {
 public:
  // Lists the loaded packages, then those that are in the manager's list but not loaded.
  explicit TPluginsInfos(const TzelPfPluginManager& manager);

  const std::vector<TPluginInfoRec>& Items() const { return FItems; }
  int Count() const { return static_cast<int>(FItems.size()); }
  // The index of the package, whose name may be in any letter case; -1 for none.
  int FindByPackageName(const QString& name) const;

  // Adds a package for the next start. One that was marked for removal keeps its old place.
  void Add(const QString& fileName);
  void MarkForRemoval(int index);
  void Move(int from, int to);

  // The packages to load at the next start.
  QStringList PackagesList() const;
  // The packages that the user can add: those in the plug-ins' folder that PackagesList lacks.
  QStringList AvailablePackages() const;

 private:
  QString FFolder;
  std::vector<TPluginInfoRec> FItems;
};

}  // namespace orv
