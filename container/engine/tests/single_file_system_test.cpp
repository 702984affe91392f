#include "container/engine/file_system/single_file_system.h"

#include <gtest/gtest.h>

#include <filesystem>

#include "base/safe_file.h"
#include "base/testing/temporary_root.h"
#include "container/engine/error.h"
#include "container/engine/file_system/container_files.h"
#include "container/engine/tests/pattern.h"
#include "container/streams/memory_stream.h"

namespace orv {
namespace {

class SingleFileSystemTest : public ::testing::Test {
 protected:
  std::string Path(const char* name = "doc.zel") const { return FFolder / name; }

  static int32_t Write(TSingleFileSystem& container, const std::string& name,
                       const std::string& content, const std::string& password = {}) {
    const int32_t handle = container.FileOpen(name, fmCreate, password);
    if (handle < 0) return handle;
    EXPECT_EQ(container.FileWrite(handle, content.data(), content.size()),
              static_cast<int64_t>(content.size()));
    container.FileClose(handle);
    return 0;
  }

  static std::string Read(TSingleFileSystem& container, const std::string& name,
                          const std::string& password = {}) {
    const int32_t handle = container.FileOpen(name, fmOpenRead, password);
    if (handle < 0) return "error " + std::to_string(handle);
    std::string content(container.FileSize(handle), '\0');
    const int64_t got = container.FileRead(handle, content.data(), content.size());
    container.FileClose(handle);
    return content.substr(0, got);
  }

  base::testing::TemporaryFolder FFolder;
};

TEST_F(SingleFileSystemTest, KeepsWhatIsWrittenAnywhereInAnEntry) {
  std::string expected = Pattern(20'000);
  {
    TSingleFileSystem container(Path(), fmCreate);
    EXPECT_EQ(Write(container, "a.txt", expected), 0);
    const int32_t handle = container.FileOpen("a.txt", fmOpenReadWrite);
    const auto put = [&](int64_t at, const std::string& bytes) {
      container.FileSeek(handle, at, TSeekOrigin::Beginning);
      EXPECT_EQ(container.FileWrite(handle, bytes.data(), bytes.size()),
                static_cast<int64_t>(bytes.size()));
      if (expected.size() < at + bytes.size()) expected.resize(at + bytes.size());
      expected.replace(at, bytes.size(), bytes);
    };
    put(4000, Pattern(200, 2));      // across the end of a page
    put(19'000, Pattern(9000, 3));   // starts within the data and ends behind it
    put(100'000, Pattern(5000, 4));  // leaves a gap
    EXPECT_EQ(container.FileSetSize(handle, 30'001), 30'001);
    expected.resize(30'001);
    EXPECT_EQ(container.FileSetSize(handle, 41'000), 41'000);
    expected.resize(41'000);  // the truncated data does not come back
    container.FileClose(handle);
    EXPECT_EQ(Read(container, "A.TXT"), expected);
  }
  TSingleFileSystem container(Path(), fmOpenRead);
  EXPECT_EQ(Read(container, "a.txt"), expected);
  EXPECT_EQ(container.FileOpen("b.txt", fmCreate), -1);
  EXPECT_FALSE(container.DeleteFile("a.txt"));
}

TEST_F(SingleFileSystemTest, LongEntriesHaveSeveralMapPages) {
  // A map page lists 128 pages of 512 bytes.
  const std::string content = Pattern(300'000);
  TContainerOptions options;
  options.Geometry.PageSize = 544;
  {
    TSingleFileSystem container(Path(), fmCreate, options);
    const int32_t handle = container.FileOpen("long", fmCreate);
    for (size_t at = 0; at < content.size(); at += 10'000)
      ASSERT_EQ(container.FileWrite(handle, content.data() + at, 10'000), 10'000);
  }
  TSingleFileSystem container(Path(), fmOpenReadWrite);
  EXPECT_EQ(Read(container, "long"), content);
  const int64_t full = container.Size();
  EXPECT_TRUE(container.DeleteFile("long"));
  EXPECT_LT(container.Size(), full / 20);
}

TEST_F(SingleFileSystemTest, FindsEntriesByTheirPaths) {
  TSingleFileSystem container(Path(), fmCreate);
  ASSERT_TRUE(container.ForceDirectories("a\\b"));
  ASSERT_EQ(Write(container, "a\\b\\Readme.txt", "inner"), 0);
  ASSERT_EQ(Write(container, "Readme.txt", "outer"), 0);
  ASSERT_EQ(Write(container, std::string(300, 'n'), "long name"), 0);
  const struct {
    const char* Name;
    const char* Content;
  } cases[] = {
      {"readme.txt", "outer"},
      {"\\a\\b\\README.TXT", "inner"},
      {"a/b/../../readme.txt", "outer"},
      {"\\..\\readme.txt", "outer"},
      {"a\\\\b\\readme.txt", "error -1"},
      {"", "error -1"},
      {"a\\readme.txt", "error -1"},
      {"a", "error -1"},
  };
  for (const auto& [name, content] : cases) EXPECT_EQ(Read(container, name), content) << name;
  EXPECT_EQ(Read(container, std::string(299, 'n')), "long name");
  ASSERT_TRUE(container.SetCurrentDir("a\\b"));
  EXPECT_EQ(container.CurrentDir(), "\\a\\b");
  EXPECT_EQ(Read(container, "readme.txt"), "inner");
}

TEST_F(SingleFileSystemTest, ListsFoldersWhenAsked) {
  TSingleFileSystem container(Path(), fmCreate);
  container.CreateDir("folder");
  Write(container, "one.txt", "1");
  Write(container, "two.doc", "22");
  container.FileSetAttr("two.doc", faHidden);
  const auto list = [&](const char* pattern, uint32_t attr) {
    std::string names;
    TSearchRec found;
    for (auto result = container.FindFirst(pattern, attr, found); result == kFound;
         result = container.FindNext(found))
      names += found.Name + std::to_string(found.Size) + ' ';
    return names;
  };
  EXPECT_EQ(list("*.*", 0), "one.txt1 ");
  EXPECT_EQ(list("\\*", faAnyFile), "folder0 one.txt1 two.doc2 ");
  EXPECT_EQ(list("t*", faHidden), "two.doc2 ");
  EXPECT_EQ(list("folder\\*", faAnyFile), "");
}

TEST_F(SingleFileSystemTest, NothingLosesWhatItHolds) {
  TSingleFileSystem container(Path(), fmCreate);
  container.ForceDirectories("a\\b");
  Write(container, "a\\b\\inner", "inner");
  Write(container, "plain", "plain");
  Write(container, "secret", "secret", "pw");

  EXPECT_FALSE(container.DeleteFile("a"));
  EXPECT_FALSE(container.RemoveDir("a\\b"));
  EXPECT_FALSE(container.RenameFile("a", "a\\b\\a"));
  EXPECT_FALSE(container.RenameFile("plain", "secret"));
  EXPECT_FALSE(container.RenameFile("plain", "secret\\plain"));
  EXPECT_FALSE(container.CopyFile("plain", "PLAIN"));
  EXPECT_FALSE(container.MoveFile("plain", "\\plain"));
  const int32_t open = container.FileOpen("plain", fmOpenRead);
  EXPECT_EQ(Write(container, "plain", "overwritten"), kEntryInUse);
  EXPECT_FALSE(container.DeleteFile("plain"));
  EXPECT_FALSE(container.CopyFile("secret", "plain", "pw"));
  container.FileClose(open);
  EXPECT_ANY_THROW(container.FileOpen("plain", fmCreate, std::string(33, 'p')));
  EXPECT_EQ(Read(container, "plain"), "plain");

  EXPECT_TRUE(container.RenameFile("plain", "PLAIN"));
  EXPECT_TRUE(container.RenameFile("a", "new\\c"));
  EXPECT_EQ(Read(container, "new\\c\\b\\inner"), "inner");

  // Copying an encrypted entry copies its encrypted bytes.
  EXPECT_FALSE(container.CopyFile("secret", "copy"));
  EXPECT_TRUE(container.CopyFile("secret", "copy", "pw"));
  EXPECT_TRUE(container.MoveFile("copy", "plain", "pw"));
  EXPECT_EQ(Read(container, "plain"), "error -1");
  EXPECT_EQ(Read(container, "plain", "pw"), "secret");
  EXPECT_FALSE(container.FileExists("copy"));
}

TEST_F(SingleFileSystemTest, AsksForPasswordsUntilOneFitsOrNobodyAnswers) {
  TSingleFileSystem container(Path(), fmCreate);
  const int32_t handle = container.FileOpen("secret", fmCreate, "pw", "Which?", "that");
  container.FileWrite(handle, "text", 4);
  container.FileClose(handle);
  std::vector<std::string> offers = {"wrong", "pw"};
  container.OnPassword = [&](const std::string& name, std::string& password, bool& skip) {
    EXPECT_EQ(name, "secret");
    if (offers.empty()) return;
    password = offers.front();
    offers.erase(offers.begin());
    skip = false;
  };
  EXPECT_EQ(Read(container, "secret"), "text");
  EXPECT_EQ(Read(container, "secret"), "error -1");
  std::string password;
  EXPECT_EQ(container.GetControlQuestion("secret"), "Which?");
  EXPECT_TRUE(container.RestorePasswordByControlAnswer("secret", "that", password));
  EXPECT_EQ(password, "pw");
}

TEST_F(SingleFileSystemTest, AContainerWithAPasswordIsEncipheredAsAWhole) {
  TContainerOptions options{.Password = "pw", .Question = "Which?", .Answer = "that"};
  {
    TSingleFileSystem container(Path(), fmCreate, options);
    Write(container, "visible name", std::string(5000, 'x'));
  }
  const std::string bytes = base::ReadWholeFile(Path());
  EXPECT_EQ(bytes.find("visible name"), std::string::npos);
  EXPECT_EQ(bytes.find("xxxxxxxx"), std::string::npos);
  EXPECT_THROW(TSingleFileSystem(Path(), fmOpenRead), ESFSError);
  EXPECT_TRUE(IsPasswordValid(Path(), "pw"));
  EXPECT_EQ(GetControlQuestion(Path()), "Which?");
  TSingleFileSystem container(Path(), fmOpenRead, options);
  EXPECT_EQ(Read(container, "visible name"), std::string(5000, 'x'));

  // An invalid password must be refused before the old file is changed.
  options.Password = std::string(33, 'p');
  EXPECT_ANY_THROW(TSingleFileSystem(Path(), fmCreate, options));
  EXPECT_EQ(base::ReadWholeFile(Path()), bytes);
}

TEST_F(SingleFileSystemTest, LoadsAnotherContainerOnlyWhenItIsOne) {
  for (const bool inMemory : {false, true}) {
    TMemoryStream other;
    {
      TSingleFileSystem container(Path("other.zel"), fmCreate);
      Write(container, "new", "new content");
      container.SaveToStream(other);
    }
    std::filesystem::remove(Path());
    TSingleFileSystem container(Path(), fmCreate, {.InMemory = inMemory});
    Write(container, "old", "old content");
    TMemoryStream cut(other.Bytes().substr(0, 10'000));
    EXPECT_ANY_THROW(container.LoadFromStream(cut));
    EXPECT_EQ(Read(container, "old"), "old content");
    container.LoadFromStream(other);
    EXPECT_EQ(Read(container, "new"), "new content");
    EXPECT_FALSE(container.FileExists("old"));
    EXPECT_EQ(std::filesystem::exists(Path()), !inMemory);
  }
}

}  // namespace
}  // namespace orv
