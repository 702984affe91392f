#include "host/start/first_start.h"

#include <QDir>

#include "base/installed_folder.h"
#include "common/computer/system_folders.h"
#include "common/debug_output.h"
#include "common/files/host_path.h"
#include "host/loading/plugin_loading.h"
#include "host/settings/broken_file.h"
#include "host/settings/plugin_list.h"
#include "packages/framework/plugins/plugin_manager.h"

namespace orv {
namespace {

using namespace Qt::StringLiterals;
namespace fs = std::filesystem;

void InstallPluginList(bool& wasDamaged) {
  const QString listFile = TzelHostAppUtils::UserPluginsListFile();
  QStringList usersOwn;
  if (TzelHostAppUtils::LoadPluginsList(listFile, usersOwn)) return;
  if (QFileInfo::exists(listFile)) {
    KeepBrokenFile(listFile);
    wasDamaged = true;
  }
  QStringList packages =
      QDir(TzelSystemFolders().GetPluginsPath())
          .entryList({u'*' + TzelPfPluginManager::kPackageExtension}, QDir::Files);
  packages.removeIf(IsRefusedPackage);
  // The designer comes first, so that its page and its button are the first in the ribbon.
  std::ranges::stable_partition(packages,
                                [](const QString& name) { return name.contains(u"Designer"_s); });
  TzelHostAppUtils::SavePluginsList(listFile, packages);
}

void CopyMissing(const char* installedName, const QString& folder) {
  const fs::path source = base::InstalledFolder() / installedName;
  if (!exists(source)) return;
  fs::create_directories(HostPath(folder));
  fs::copy(source, HostPath(folder), fs::copy_options::recursive | fs::copy_options::skip_existing);
}

}  // namespace

bool InstallMissingFiles() {
  bool isListDamaged = false;
  const TzelSystemFolders folders;
  const std::function<void()> steps[] = {
      [&] { InstallPluginList(isListDamaged); },
      [&] { CopyMissing("Samples", folders.GetZelSamplePath()); },
      [&] { CopyMissing("Gallery", folders.GetZelGalleryPath()); },
      [&] { folders.LinkToOldLabels(); },
  };
  for (const auto& step : steps) {
    try {
      step();
    } catch (const std::exception& error) {
      TzelUtils::SendDebugException(u"InstallMissingFiles"_s, QString::fromUtf8(error.what()));
    }
  }
  return isListDamaged;
}

}  // namespace orv
