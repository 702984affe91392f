#include "common/computer/system_folders.h"

#include <gtest/gtest.h>

#include <QDir>
#include <QFileInfo>
#include <QScopeGuard>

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

TEST(SystemFolders, LabelsLieAmongTheUsersDocumentsAndOldOnesStayInReach) {
  const base::testing::TemporaryRoot home;  // restores the environment variable
  const QByteArray usersHome = qgetenv("HOME");
  const auto giveBack = qScopeGuard([&] { qputenv("HOME", usersHome); });
  qputenv("HOME", home.Path().c_str());
  for (const char* const name : {"ORV_ROOT", "XDG_DATA_HOME", "XDG_CONFIG_HOME"}) qunsetenv(name);

  const QDir folder(FromHostPath(home.Path()));
  EXPECT_EQ(TzelSystemFolders().GetZelUserDocPath(), folder.filePath("Documents/orv/zel/"));
  EXPECT_TRUE(folder.exists("Documents/orv/zel"));

  ASSERT_TRUE(folder.rmpath("Documents/orv/zel"));
  ASSERT_TRUE(folder.mkpath(".local/share/orv/user/documents/orv/zel/Customers"));
  TzelSystemFolders().LinkToOldLabels();
  EXPECT_TRUE(QFileInfo::exists(TzelSystemFolders().GetZelUserDocPath() + "Customers"));
}

TEST(SystemFolders, TakeTheTemporaryFolderFromTheEnvironment) {
  qunsetenv("TMP");
  qputenv("TEMP", "/var/tmp");
  EXPECT_EQ(TzelSystemFolders().GetTemp(), "/var/tmp/");
  qunsetenv("TEMP");
}

}  // namespace
}  // namespace orv
