// The plug-in packages in the order in which they are loaded, with their states.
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
  // Lists the loaded packages, followed by those that are in the manager's list but not loaded.
  explicit TPluginsInfos(const TzelPfPluginManager& manager);

  const std::vector<TPluginInfoRec>& Items() const { return FItems; }
  int Count() const { return static_cast<int>(FItems.size()); }
  // Returns the index of the package, or -1 if there is none. Letter case does not matter.
  int FindByPackageName(const QString& name) const;

  // Adds a package for the next start. A package that was marked for removal keeps its old
  // position.
  void Add(const QString& fileName);
  void MarkForRemoval(int index);
  void Move(int from, int to);

  // The packages to load at the next start.
  QStringList PackagesList() const;
  // Returns the packages that the user can add. They are in the folder for plug-ins, but not in
  // PackagesList.
  QStringList AvailablePackages() const;

 private:
  QString FFolder;
  std::vector<TPluginInfoRec> FItems;
};

}  // namespace orv
