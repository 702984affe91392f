#include <gtest/gtest.h>

#include <filesystem>

#include "base/safe_file.h"
#include "base/scope_guard.h"
#include "base/testing/temporary_root.h"
#include "container/engine/error.h"
#include "container/engine/file_system/container_files.h"
#include "container/engine/maintenance/self_extracting.h"
#include "container/engine/tests/entries.h"
#include "container/engine/tests/pattern.h"

namespace orv {
namespace {

namespace fs = std::filesystem;

class MaintenanceTest : public ::testing::Test {
 protected:
  std::string Path(const char* name = "doc.zel") const { return FFolder / name; }

  void Fill(TSingleFileSystem& container) {
    container.ForceDirectories("a\\b");
    Put(container, "a\\b\\inner", FLong);
    Put(container, "gone", Pattern(50'000));
    Put(container, "secret", "secret", "own");
    container.FileSetAttr("a\\b\\inner", faReadOnly);
    container.DeleteFile("gone");
  }

  void Check(TSingleFileSystem& container) {
    EXPECT_EQ(Get(container, "a\\b\\inner"), FLong);
    EXPECT_EQ(Get(container, "secret", "own"), "secret");
    EXPECT_EQ(container.FileGetAttr("a\\b\\inner"), faReadOnly);
    EXPECT_FALSE(container.FileExists("gone"));
  }

  std::string FLong = Pattern(900'000);
  base::testing::TemporaryFolder FFolder;
};

TEST_F(MaintenanceTest, RepairKeepsWhatIsWholeAndStopsWhenAsked) {
  TSingleFileSystem container(Path(), fmCreate);
  Fill(container);
  container.SetCurrentDir("a");
  std::string log;
  container.OnProgress = [&](double, bool& cancel) { cancel = container.CurrentDir() == "\\a"; };
  EXPECT_FALSE(container.Repair(log, true));
  EXPECT_EQ(log, "RepairFile cancelled. Original file restored.\r\n");
  container.OnProgress = nullptr;
  {
    TSFSFileStream open(container, "\\secret", fmOpenRead, "own");
    EXPECT_FALSE(container.Repair(log, true));
  }
  EXPECT_TRUE(container.Repair(log, true)) << log;
  EXPECT_EQ(log, "");
  EXPECT_EQ(container.CurrentDir(), "\\a");
  container.SetCurrentDir("\\");
  Check(container);
  EXPECT_EQ(std::distance(fs::directory_iterator(FFolder.Path()), {}), 1);
}

TEST_F(MaintenanceTest, RepairDropsDamagedEntriesAndFreesTheRest) {
  {
    TSingleFileSystem container(Path(), fmCreate);
    Put(container, "damaged", FLong);
    Fill(container);
  }
  std::string bytes = base::ReadWholeFile(Path());
  bytes[20 * 4096] ^= 1;
  base::WriteFileSafely(Path(), bytes);
  TSingleFileSystem container(Path(), fmOpenReadWrite);
  EXPECT_ANY_THROW(Get(container, "damaged"));
  std::string log;
  EXPECT_TRUE(container.Repair(log, true)) << log;
  EXPECT_EQ(log, "File \"\\damaged\" deleted. \r\n");
  EXPECT_FALSE(container.FileExists("damaged"));
  Check(container);
}

TEST_F(MaintenanceTest, ChangingTheContainerPasswordReachesEveryPage) {
  TSingleFileSystem container(Path(), fmCreate);
  Fill(container);
  const auto isPlain = [&] {
    container.FlushFileBuffers();
    return base::ReadWholeFile(Path()).find("inner") != std::string::npos;
  };
  EXPECT_TRUE(isPlain());
  EXPECT_TRUE(container.ChangeEncryption("pw", "", ""));
  Check(container);
  EXPECT_FALSE(isPlain());
  // The password stays the same, so only the control question changes and the pages stay readable.
  EXPECT_TRUE(container.ChangeEncryption("pw", "Which?", "that"));
  Check(container);
  EXPECT_EQ(container.ControlQuestion(), "Which?");
  std::string password;
  EXPECT_TRUE(RestorePasswordByControlAnswer(Path(), "that", password));
  EXPECT_EQ(password, "pw");
  EXPECT_TRUE(container.ChangeEncryption("other", "", ""));
  Check(container);
  EXPECT_TRUE(IsPasswordValid(Path(), "other"));
  EXPECT_TRUE(container.ChangeEncryption("", "", ""));
  Check(container);
  EXPECT_TRUE(isPlain());
}

TEST_F(MaintenanceTest, ChangingEntryPasswordsSkipsWhatNobodyCanOpen) {
  TSingleFileSystem container(Path(), fmCreate);
  container.ForceDirectories("f");
  Put(container, "f\\one", "1", "old");
  Put(container, "f\\two", "2", "unknown");
  EXPECT_TRUE(container.ChangeFilesEncryption("f\\*", "old", "new", "", ""));
  EXPECT_EQ(Get(container, "f\\one", "new"), "1");
  EXPECT_EQ(Get(container, "f\\two", "unknown"), "2");
}

TEST_F(MaintenanceTest, FoldersGoInAndOut) {
  fs::create_directories(Path("in/sub/empty"));
  base::WriteFileSafely(Path("in/\xC3\xA4.txt"), FLong);
  base::WriteFileSafely(Path("in/sub/two"), "2");
  TSingleFileSystem container(Path(), fmCreate);
  EXPECT_EQ(container.ImportFolder(Path("in"), "x", true, TSFSOverwriteMode::omAlways, false), 4);
  EXPECT_EQ(Get(container, "x\\in\\\xE4.txt"), FLong);
  EXPECT_TRUE(container.DirectoryExists("x\\in\\sub\\empty"));

  base::WriteFileSafely(Path("in/sub/two"), "changed");
  const auto import = [&](TSFSOverwriteMode mode) {
    container.ImportFiles(Path("in/sub/t*"), "x\\in\\sub", faAnyFile, false, mode, false);
    return Get(container, "x\\in\\sub\\two");
  };
  EXPECT_EQ(import(TSFSOverwriteMode::omNever), "2");
  EXPECT_EQ(import(TSFSOverwriteMode::omPrompt), "2");
  EXPECT_EQ(import(TSFSOverwriteMode::omAlways), "changed");

  EXPECT_EQ(container.ExportFolder("x\\in", Path("out"), true, TSFSOverwriteMode::omAlways), 2);
  EXPECT_EQ(base::ReadWholeFile(Path("out/in/\xC3\xA4.txt")), FLong);
  EXPECT_EQ(base::ReadWholeFile(Path("out/in/sub/two")), "changed");
  EXPECT_TRUE(fs::is_directory(Path("out/in/sub/empty")));
  const auto age =
      fs::last_write_time(Path("in/sub/two")) - fs::last_write_time(Path("out/in/sub/two"));
  EXPECT_LT(age, std::chrono::seconds(1));
  EXPECT_EQ(container.ExportFolder("\\", Path("all"), true, TSFSOverwriteMode::omAlways), 2);
  EXPECT_TRUE(fs::exists(Path("all/x/in/sub/two")));
  EXPECT_EQ(container.DeleteFolder("\\"), 2);
  EXPECT_FALSE(container.DirectoryExists("x"));
}

TEST_F(MaintenanceTest, StoredNamesNeverLeadOutOfTheFolder) {
  {
    TSingleFileSystem container(Path(), fmCreate);
    Put(container, "xx_evil", "evil");
  }
  std::string bytes = base::ReadWholeFile(Path());
  // The checksum is an XOR of words. Making the same change twice in a column keeps it valid.
  const size_t name = bytes.find("xx_evil");
  const size_t unused = name + 100;
  const char change[] = {'x' ^ '.', 'x' ^ '.', '_' ^ '/'};
  for (const size_t at : {name, unused})
    for (size_t i = 0; i < sizeof change; ++i) bytes[at + i] ^= change[i];
  base::WriteFileSafely(Path(), bytes);
  TSingleFileSystem container(Path(), fmOpenRead);
  EXPECT_THROW(
      container.ExportFiles("*.*", Path("out"), faAnyFile, false, TSFSOverwriteMode::omAlways),
      ESFSError);
  EXPECT_FALSE(fs::exists(Path("evil")));
}

TEST_F(MaintenanceTest, AProgramCarriesAContainer) {
  {
    TSingleFileSystem container(Path(), fmCreate);
    Fill(container);
  }
  base::WriteFileSafely(Path("stub"), Pattern(70'000));
  EXPECT_THROW(MakeSFX(Path(), "", Path("out")), ESFSError);
  EXPECT_THROW(MakeSFX(Path("stub"), Path("stub"), Path("out")), ESFSError);
  MakeSFX(Path(), Path("stub"), Path("out"));
  TSingleFileSystem container(Path("out"), fmOpenReadWrite);
  Check(container);
  Put(container, "more", FLong);
  EXPECT_EQ(Get(container, "more"), FLong);
  EXPECT_TRUE(base::ReadWholeFile(Path("out")).starts_with(Pattern(70'000)));
}

TEST_F(MaintenanceTest, RunsWhatIsStored) {
  setenv("TMPDIR", FFolder.Path().c_str(), 1);
  const base::ScopeGuard restore([] { unsetenv("TMPDIR"); });
  TSingleFileSystem container(Path(), fmCreate);
  Put(container, "run.sh", "#!/bin/sh\necho \"$1\" > result.new && mv result.new result\n");
  EXPECT_TRUE(container.RunApplication("run.sh", {"a 'b' $c"}, FFolder.Path()));
  for (int i = 0; i < 500 && !fs::exists(Path("result")); ++i) usleep(10'000);
  EXPECT_EQ(base::ReadWholeFile(Path("result")), "a 'b' $c\n");
  EXPECT_FALSE(container.RunApplication("missing"));
  EXPECT_EQ(container.LoadLibrary("run.sh"), nullptr);
}

}  // namespace
}  // namespace orv
