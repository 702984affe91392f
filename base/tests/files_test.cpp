#include <gtest/gtest.h>
#include <sys/stat.h>

#include <fstream>
#include <thread>

#include "base/file_lock.h"
#include "base/foreign_file.h"
#include "base/root_folder.h"
#include "base/safe_file.h"
#include "base/testing/temporary_root.h"

namespace {

using base::testing::TemporaryFolder;
using base::testing::TemporaryRoot;

size_t CountFiles(const std::filesystem::path& folder) {
  return std::distance(std::filesystem::directory_iterator(folder), {});
}

TEST(SafeFile, ReplacesOnlyWhenCommitted) {
  const TemporaryFolder folder;
  const auto path = folder / "document";
  base::WriteFileSafely(path, "old");
  {
    base::SafeFile unfinished(path);
    unfinished.Write("half of the ne");
  }
  EXPECT_EQ(base::ReadWholeFile(path), "old");
  base::WriteFileSafely(path, "new");
  EXPECT_EQ(base::ReadWholeFile(path), "new");
  EXPECT_EQ(CountFiles(folder.Path()), 1u);
}

TEST(SafeFile, KeepsModeAndLink) {
  const TemporaryFolder folder;
  const auto path = folder / "document";
  base::WriteFileSafely(path, "old");
  chmod(path.c_str(), 0640);
  std::filesystem::create_symlink("document", folder / "link");

  base::WriteFileSafely(folder / "link", "new");

  EXPECT_TRUE(std::filesystem::is_symlink(folder / "link"));
  EXPECT_EQ(base::ReadWholeFile(path), "new");
  struct stat status {};
  stat(path.c_str(), &status);
  EXPECT_EQ(status.st_mode & 0777, 0640u);
}

TEST(SafeFile, LeavesTheMaskOfNewFilesToTheUser) {
  const TemporaryFolder folder;
  const mode_t before = umask(027);
  std::vector<std::thread> savers;
  for (const char* const name : {"a", "b", "c", "d"}) {
    savers.emplace_back([own = folder / name] {
      std::filesystem::create_directory(own);
      for (int i = 0; i < 2000; ++i) const base::SafeFile unfinished(own / "file");
    });
  }
  for (std::thread& saver : savers) saver.join();
  base::WriteFileSafely(folder / "new", "");
  struct stat status {};
  stat((folder / "new").c_str(), &status);
  EXPECT_EQ(status.st_mode & 0777, 0640u);
  EXPECT_EQ(umask(before), 027u);
}

TEST(FileLock, OneWriterOrManyReaders) {
  using Mode = base::FileLock::Mode;
  const TemporaryFolder folder;
  const auto path = folder / "deep" / "lock";
  {
    const base::FileLock writer(path);
    EXPECT_FALSE(base::FileLock::Try(path, Mode::Shared));
  }
  const auto reader = base::FileLock::Try(path, Mode::Shared);
  EXPECT_TRUE(reader);
  EXPECT_TRUE(base::FileLock::Try(path, Mode::Shared));
  EXPECT_FALSE(base::FileLock::Try(path, Mode::Exclusive, std::chrono::milliseconds(20)));
}

TEST(RootFolder, FollowsTheEnvironment) {
  {
    const TemporaryRoot root;
    EXPECT_EQ(base::RootFolder(), root.Path());
  }
  EXPECT_EQ(base::RootFolder().filename(), "orv");
}

TEST(ForeignFile, IsReadOnlyAsFarAsItHasASize) {
  const TemporaryFolder folder;
  base::WriteFileSafely(folder / "picture", "dots");
  EXPECT_EQ(base::ReadForeignFile(folder / "picture"), "dots");
  // Gigabytes, though it states that it is empty.
  EXPECT_EQ(base::ReadForeignFile("/proc/self/pagemap"), "");

  ASSERT_EQ(mkfifo((folder / "pipe").c_str(), 0600), 0);
  base::WriteFileSafely(folder / "huge", "");
  std::filesystem::resize_file(folder / "huge", 1ull << 40);
  for (const std::filesystem::path& path :
       {folder / "pipe", folder / "huge", folder / "none", folder.Path(), {"/dev/zero"}})
    EXPECT_THROW(base::ReadForeignFile(path), std::system_error) << path;
}

}  // namespace
