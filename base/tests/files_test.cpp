#include <grp.h>
#include <gtest/gtest.h>
#include <linux/posix_acl.h>
#include <linux/posix_acl_xattr.h>
#include <sys/stat.h>
#include <sys/wait.h>
#include <sys/xattr.h>
#include <unistd.h>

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

enum class Save { Done, NotAllowed, Failed };

// Saves the file as another user. Only root can switch to one.
Save SaveAs(uid_t user, gid_t team, const std::filesystem::path& file) {
  const pid_t child = fork();
  if (child == 0) {
    Save result = Save::Failed;
    if (setgroups(1, &team) == 0 && setgid(user) == 0 && setuid(user) == 0) {
      const bool isAllowed = access(file.c_str(), R_OK | W_OK) == 0;
      if (isAllowed) base::WriteFileSafely(file, "saved");
      result = isAllowed ? Save::Done : Save::NotAllowed;
    }
    _exit(static_cast<int>(result));
  }
  int status = 0;
  waitpid(child, &status, 0);
  return WIFEXITED(status) ? static_cast<Save>(WEXITSTATUS(status)) : Save::Failed;
}

TEST(SafeFile, StaysOpenToThoseWhoShareIt) {
  if (getuid() != 0) GTEST_SKIP() << "needs root";
  constexpr uid_t kAnn = 5001, kBen = 5002, kStranger = 5003;
  constexpr gid_t kTeam = 6001;
  const TemporaryFolder folder;
  std::filesystem::permissions(folder.Path(), std::filesystem::perms::all);

  const auto ofTeam = folder / "team";
  base::WriteFileSafely(ofTeam, "Ann's");
  ASSERT_EQ(chown(ofTeam.c_str(), kAnn, kTeam) | chmod(ofTeam.c_str(), 0660), 0);

  const auto listed = folder / "listed";
  base::WriteFileSafely(listed, "Ann's");
  ASSERT_EQ(chown(listed.c_str(), kAnn, kAnn) | chmod(listed.c_str(), 0600), 0);
  const struct {
    posix_acl_xattr_header Header{POSIX_ACL_XATTR_VERSION};
    posix_acl_xattr_entry Entries[5] = {{ACL_USER_OBJ, 6, 0},
                                        {ACL_USER, 6, kBen},
                                        {ACL_GROUP_OBJ, 0, 0},
                                        {ACL_MASK, 6, 0},
                                        {ACL_OTHER, 0, 0}};
  } list;
  ASSERT_EQ(setxattr(listed.c_str(), "system.posix_acl_access", &list, sizeof list, 0), 0);

  for (const uid_t user : {kBen, kAnn, kBen, kAnn}) {
    EXPECT_EQ(SaveAs(user, kTeam, ofTeam), Save::Done) << user;
    EXPECT_EQ(SaveAs(user, user, listed), Save::Done) << user;
  }
  for (const auto& file : {ofTeam, listed})
    EXPECT_EQ(SaveAs(kStranger, kStranger, file), Save::NotAllowed) << file;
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
  // This file states a size of 0, but reading it would return gigabytes.
  EXPECT_EQ(base::ReadForeignFile("/proc/self/pagemap"), "");

  ASSERT_EQ(mkfifo((folder / "pipe").c_str(), 0600), 0);
  base::WriteFileSafely(folder / "huge", "");
  std::filesystem::resize_file(folder / "huge", 1ull << 40);
  for (const std::filesystem::path& path :
       {folder / "pipe", folder / "huge", folder / "none", folder.Path(), {"/dev/zero"}})
    EXPECT_THROW(base::ReadForeignFile(path), std::system_error) << path;
}

}  // namespace
