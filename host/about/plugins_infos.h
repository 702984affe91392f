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
  // Those that are loaded, then those that are listed and not loaded.
  explicit TPluginsInfos(const TzelPfPluginManager& manager);

  const std::vector<TPluginInfoRec>& Items() const { return FItems; }
  int Count() const { return static_cast<int>(FItems.size()); }
  // In any letter case; -1 for none.
  int FindByPackageName(const QString& name) const;

  // One that is listed already takes its old place again.
  void Add(const QString& fileName);
  void MarkForRemoval(int index);
  void Move(int from, int to);

  // What is to be loaded at the next start.
  QStringList PackagesList() const;
  // The packages of the plug-ins' folder that are not among those.
  QStringList AvailablePackages() const;

 private:
  QString FFolder;
  std::vector<TPluginInfoRec> FItems;
};

}  // namespace orv
