#include "common/computer/system_folders.h"

#include <gtest/gtest.h>

#include <QFileInfo>

#include "base/testing/temporary_root.h"
#include "common/files/host_path.h"
#include "common/testing/print_qt.h"

namespace orv {
namespace {

TEST(SystemFolders, LieBelowTheRootAndAreMade) {
  const base::testing::TemporaryRoot root;
  const QString start = FromHostPath(root.Path());
  TzelSystemFolders folders;
  EXPECT_EQ(folders.GetZelCommonIniFilePath(), start + "/common/settings/orv/zel/");
  EXPECT_TRUE(QFileInfo(folders.GetPluginUserIniFilePath()).isDir());
  EXPECT_TRUE(folders.GetPluginsPath().endsWith("bin/plugins"));
  EXPECT_FALSE(QFileInfo::exists(folders.GetZelGalleryPath()));

  folders.SetTrailingPathDelimiter(false);
  EXPECT_EQ(folders.GetZelUserIniFilePath(), start + "/user/settings/orv/zel");
  EXPECT_EQ(folders.GetZelSamplePath(), start + "/common/documents/orv/zel/Samples");
}

TEST(SystemFolders, TakeTheTemporaryFolderFromTheEnvironment) {
  qunsetenv("TMP");
  qputenv("TEMP", "/var/tmp");
  EXPECT_EQ(TzelSystemFolders().GetTemp(), "/var/tmp/");
  qunsetenv("TEMP");
}

}  // namespace
}  // namespace orv
