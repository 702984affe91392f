#include "container/engine/label/label_file.h"

#include <gtest/gtest.h>
#include <sys/resource.h>

#include <atomic>
#include <csignal>
#include <filesystem>
#include <thread>

#include "base/safe_file.h"
#include "base/testing/temporary_root.h"
#include "container/engine/tests/entries.h"
#include "container/engine/tests/pattern.h"

namespace orv {
namespace {

namespace fs = std::filesystem;

class LabelFileTest : public ::testing::Test {
 protected:
  LabelFileTest() : FPath(FFolder / "label.zel") {
    FFile.SetFilename(FPath);
    FFile.DBObjects = Pattern(700'000);
    FFile.LayoutProperties = "<zelLayoutProperties/>";
    FFile.UserSettings = "<zelUserSettings/>";
    FFile.Devices = "<zelDevices/>";
    FFile.DBConnections = "<zelDBConnections/>";
    FFile.History = "<zelHistory/>";
    FFile.PreviewInfos = "Infos";
    FFile.PreviewImage = "\x89PNG";
  }

  // Loads the file with a new object, as another program would.
  TzelSFS Load() {
    TzelSFS file;
    file.SetFilename(FPath);
    EXPECT_TRUE(file.LoadLayout()) << file.GetErrorMessage();
    return file;
  }

  base::testing::TemporaryFolder FFolder;
  std::string FPath;
  TzelSFS FFile;
};

TEST_F(LabelFileTest, ComesBackAsItWasSaved) {
  ASSERT_TRUE(FFile.SaveLayout(true)) << FFile.GetErrorMessage();
  EXPECT_EQ(std::distance(fs::directory_iterator(FFolder.Path()), {}), 1);
  TzelSFS loaded = Load();
  EXPECT_EQ(loaded.DBObjects, FFile.DBObjects);
  EXPECT_EQ(loaded.Devices, FFile.Devices);
  EXPECT_EQ(loaded.History, FFile.History);
  EXPECT_EQ(loaded.CompoundPrompts, std::nullopt);
  const auto container = TzelSFS::OpenReadZelFile(FPath);
  EXPECT_EQ(TzelSFS::GetPreviewPicture(*container), "\x89PNG");
  EXPECT_EQ(TzelSFS::GetPreviewInfos(*container), "<zelHistory/>");
  EXPECT_TRUE(container->IsFileEncrypted("Layout.ini"));
  TSFSFileStream infos(*container, "Infos.txt", fmOpenRead);
  EXPECT_EQ(infos.CompressionLevel(), TSFSCompressionLevel::zlibFastest);
}

TEST_F(LabelFileTest, SavingAgainKeepsWhatItDoesNotReplace) {
  ASSERT_TRUE(FFile.SaveLayout(false));
  const auto size = fs::file_size(FPath);
  const std::string first = base::ReadWholeFile(FPath);
  TzelSFS::SetPreviewPicture(*TzelSFS::OpenReadWriteZelFile(FPath), "picture");
  TSingleFileSystem(FPath, fmOpenReadWrite).ForceDirectories("a\\b");
  {
    TSingleFileSystem container(FPath, fmOpenReadWrite);
    Put(container, "a\\b\\other", "other");
  }
  FFile.FreeStreams();
  FFile.DBObjects = "<zelLayout/>";
  FFile.PreviewImage = "new";
  ASSERT_TRUE(FFile.SaveLayout(true)) << FFile.GetErrorMessage();
  TzelSFS loaded = Load();
  EXPECT_EQ(loaded.DBObjects, "<zelLayout/>");
  EXPECT_EQ(loaded.Devices, "<zelDevices/>");
  EXPECT_EQ(loaded.DBConnections, std::nullopt);
  const auto container = TzelSFS::OpenReadZelFile(FPath);
  EXPECT_EQ(TzelSFS::GetPreviewPicture(*container), "new");
  EXPECT_FALSE(container->FileExists("Infos.txt"));
  EXPECT_EQ(Get(*container, "a\\b\\other"), "other");
  EXPECT_LT(fs::file_size(FPath), size / 2);
  EXPECT_TRUE(fs::exists(FFolder / "label.bak"));
}

TEST_F(LabelFileTest, ABackupIsClosedToWhomItsLabelIs) {
  ASSERT_TRUE(FFile.SaveLayout(false) && FFile.SaveLayout(true));
  fs::permissions(FPath, fs::perms(0600));
  for (const bool hasOlderBackup : {true, false}) {
    ASSERT_TRUE(FFile.SaveLayout(true));
    EXPECT_EQ(fs::status(FFolder / "label.bak").permissions(), fs::perms(0600)) << hasOlderBackup;
    fs::remove(FFolder / "label.bak");
  }
}

TEST_F(LabelFileTest, TellsWhatIsNoDocument) {
  ASSERT_TRUE(FFile.SaveLayout(false));
  fs::resize_file(FPath, fs::file_size(FPath) / 2);
  EXPECT_FALSE(FFile.LoadLayout());
  EXPECT_EQ(FFile.GetErrorMessage(), "It is damaged, or it is not a label.");

  FFile.SetFilename("");
  EXPECT_THROW(FFile.SaveLayout(false), TzelSFSException);
  EXPECT_THROW(FFile.LoadLayout(), TzelSFSException);
  FFile.SetFilename(FPath);
  base::WriteFileSafely(FPath, "no container");
  EXPECT_FALSE(FFile.LoadLayout());
  EXPECT_EQ(FFile.GetErrorMessage(), "The file " + FPath + " is not a valid file");
  EXPECT_ANY_THROW(FFile.SaveLayout(false));
  EXPECT_EQ(base::ReadWholeFile(FPath), "no container");

  const auto write = [&](std::initializer_list<const char*> names, TSFSCompressionLevel level) {
    TSingleFileSystem container(FPath, fmCreate);
    for (const char* const name : names) Put(container, name, "<x/>", "qzvk", level);
  };
  constexpr auto kZlib = TSFSCompressionLevel::zlibFastest;
  write({"LayoutDef.lyd", "LayoutProps.def"}, kZlib);
  EXPECT_FALSE(FFile.LoadLayout());
  EXPECT_EQ(FFile.GetErrorMessage(), "File content is not valid");
  write({"Layout.ini", "LayoutDef.lyd", "LayoutProps.def"}, TSFSCompressionLevel::sfsNone);
  EXPECT_FALSE(FFile.LoadLayout());
  EXPECT_NE(FFile.GetErrorMessage().find("Check for Operating System"), std::string::npos);
  // Encrypted with the fallback password.
  write({"Layout.ini", "LayoutDef.lyd", "LayoutProps.def"}, kZlib);
  EXPECT_EQ(Load().DBObjects, "<x/>");
}

TEST_F(LabelFileTest, PreviewsAreReadWhileTheDocumentIsSaved) {
  FFile.PreviewImage = std::string(100'000, 'a');
  ASSERT_TRUE(FFile.SaveLayout(false));
  std::atomic<bool> saving = true;
  std::thread previews([&] {
    while (saving) {
      const auto container = TzelSFS::OpenReadZelFile(FPath);
      ASSERT_NE(container, nullptr);
      const auto picture = TzelSFS::GetPreviewPicture(*container);
      ASSERT_TRUE(picture == std::string(100'000, picture->front()));
    }
  });
  for (char c = 'a'; c <= 'z'; ++c) {
    FFile.PreviewImage = std::string(100'000, c);
    EXPECT_TRUE(FFile.SaveLayout(false)) << FFile.GetErrorMessage();
  }
  saving = false;
  previews.join();
}

TEST_F(LabelFileTest, LeavesReadOnlyAndOpenFilesAlone) {
  ASSERT_TRUE(FFile.SaveLayout(false));
  const std::string saved = base::ReadWholeFile(FPath);
  FFile.DBObjects = "new";
  {
    const auto writer = TzelSFS::OpenReadWriteZelFile(FPath);
    EXPECT_ANY_THROW(FFile.SaveLayout(false));
  }
  fs::permissions(FPath, fs::perms::owner_read);
  EXPECT_ANY_THROW(FFile.SaveLayout(false));
  EXPECT_TRUE(FFile.IsReadOnly());
  EXPECT_EQ(base::ReadWholeFile(FPath), saved);
}

TEST_F(LabelFileTest, SavingRemovesWhatKilledSavesLeftAndNothingElse) {
  const auto killedWhileSaving = [](const fs::path& path) {
    const base::SafeFile unfinished(path);
    std::_Exit(0);
  };
  EXPECT_EXIT(killedWhileSaving(FPath), ::testing::ExitedWithCode(0), "");
  const fs::path leftover = fs::directory_iterator(FFolder.Path())->path();
  const base::SafeFile beingWritten(FPath);
  const fs::path others[] = {FPath + ".123456", leftover.string() + " copy",
                             FFolder / ".other.zel.unfinished-1"};
  for (const fs::path& other : others) base::WriteFileSafely(other, "mine");

  ASSERT_TRUE(FFile.SaveLayout(false));

  EXPECT_FALSE(fs::exists(leftover));
  EXPECT_TRUE(fs::exists(beingWritten.Path()));
  for (const fs::path& other : others) EXPECT_TRUE(fs::exists(other)) << other;
}

TEST_F(LabelFileTest, ARefusedSaveNamesTheReasonOfTheDisk) {
  FFile.DBObjects = Pattern(50'000);
  ASSERT_TRUE(FFile.SaveLayout(false));
  rlimit before;
  getrlimit(RLIMIT_FSIZE, &before);
  const auto handler = std::signal(SIGXFSZ, SIG_IGN);
  std::vector<std::string> messages;
  for (rlimit limit{0, before.rlim_max};; limit.rlim_cur += 2000) {
    setrlimit(RLIMIT_FSIZE, &limit);
    if (FFile.SaveLayout(false)) break;
    messages.push_back(FFile.GetErrorMessage());
  }
  setrlimit(RLIMIT_FSIZE, &before);
  std::signal(SIGXFSZ, handler);

  EXPECT_GT(messages.size(), 10u);
  for (const std::string& message : messages) EXPECT_EQ(message, FPath + ": File too large");
}

TEST_F(LabelFileTest, RefusesEntriesThatWouldFillTheMemory) {
  ASSERT_TRUE(FFile.SaveLayout(false));
  {
    const auto container = TzelSFS::OpenReadWriteZelFile(FPath);
    TSFSFileStream entry(*container, "LayoutDef.lyd", fmCreate, "", "", "",
                         TSFSCompressionLevel::zlibFastest);
    const std::string zeros(1 << 20, '\0');
    for (int i = 0; i < 400; ++i) entry.WriteBuffer(zeros.data(), zeros.size());
  }
  EXPECT_FALSE(FFile.LoadLayout());
  EXPECT_EQ(FFile.GetErrorMessage(), "The entry LayoutDef.lyd is too large");
}

}  // namespace
}  // namespace orv
