#include "container/engine/host/huge_file.h"

#include <gtest/gtest.h>

#include <algorithm>
#include <cstring>
#include <filesystem>

#include "base/safe_file.h"
#include "base/testing/temporary_root.h"
#include "container/engine/error.h"
#include "container/engine/host/replacement.h"
#include "container/engine/tests/pattern.h"
#include "container/streams/memory_stream.h"

namespace orv {
namespace {

namespace fs = std::filesystem;
using base::ReadWholeFile;
using base::WriteFileSafely;

// A fixture with a host file of three parts. Each part holds 720 bytes of content.
class HostFileTest : public ::testing::Test {
 protected:
  std::string Path(const char* name) const { return FFolder / name; }

  void Create(const std::string& path, const std::string& content) {
    TSFSHugeFile file(path, false, true, false, 1000);
    ASSERT_TRUE(file.Open(true));
    file.WriteBuffer(content.data(), content.size());
  }

  std::string Content(const std::string& path) {
    TSFSHugeFile file(path, true, false);
    return file.Open(false) ? file.ReadAll() : "does not open";
  }

  std::vector<std::string> Files() {
    std::vector<std::string> names;
    for (const auto& entry : fs::directory_iterator(FFolder.Path()))
      names.push_back(entry.path().filename());
    std::ranges::sort(names);
    return names;
  }

  base::testing::TemporaryFolder FFolder;
};

TEST_F(HostFileTest, SpreadsOverPartsAndFollowsTheirNames) {
  WriteFileSafely(Path("doc.zel1"), "somebody else's");
  const std::string content = Pattern(2000);
  Create(Path("doc.zel"), content);
  EXPECT_EQ(Files(), (std::vector<std::string>{"doc.zel", "doc.zel1", "doc.zel2", "doc.zel3"}));
  EXPECT_EQ(fs::file_size(Path("doc.zel")), 1000u);
  EXPECT_EQ(fs::file_size(Path("doc.zel3")), 280u + 560u);
  EXPECT_EQ(Content(Path("doc.zel")), content);

  TSFSHugeFile file(Path("doc.zel"), false, true);
  ASSERT_TRUE(file.Open(false));
  EXPECT_EQ(file.WriteAt(700, "across", 6), 6);
  char across[6];
  EXPECT_EQ(file.ReadAt(700, across, 6), 6);
  EXPECT_EQ(std::string(across, 6), "across");
  file.Seek(1, TSeekOrigin::End);
  EXPECT_THROW(file.Read(across, 1), EStreamError);

  file.SetSize(100);
  EXPECT_EQ(Files(), (std::vector<std::string>{"doc.zel", "doc.zel1"}));
  EXPECT_EQ(ReadWholeFile(Path("doc.zel1")), "somebody else's");
  file.Close();
  EXPECT_EQ(Content(Path("doc.zel")), content.substr(0, 100));
}

TEST_F(HostFileTest, RefusesTooSmallParts) {
  EXPECT_NO_THROW(TSFSHugeFile(Path("a"), false, true, false, 380));
  EXPECT_THROW(TSFSHugeFile(Path("a"), false, true, false, 379), ESFSError);
}

TEST_F(HostFileTest, ActsOnTheWholeChain) {
  const std::string content = Pattern(2000);
  Create(Path("doc.zel"), content);
  WriteFileSafely(Path("new.zel2"), "somebody else's");

  EXPECT_FALSE(TSFSHugeFile(Path("doc.zel"), false, true).CopyFile(Path("doc.zel")));
  EXPECT_TRUE(TSFSHugeFile(Path("doc.zel"), false, true).CopyFile(Path("copy.zel")));
  EXPECT_TRUE(TSFSHugeFile(Path("doc.zel"), false, true).RenameFile("new.zel"));
  EXPECT_FALSE(TSFSHugeFile(Path("copy.zel"), false, true).RenameFile("new.zel"));
  EXPECT_EQ(Files(), (std::vector<std::string>{"copy.zel", "copy.zel1", "copy.zel2", "new.zel",
                                               "new.zel1", "new.zel2", "new.zel3"}));
  EXPECT_EQ(Content(Path("new.zel")), content);
  EXPECT_TRUE(TSFSHugeFile(Path("new.zel"), false, true).DeleteFile());
  EXPECT_EQ(Content(Path("copy.zel")), content);
  EXPECT_EQ(ReadWholeFile(Path("new.zel2")), "somebody else's");
}

TEST_F(HostFileTest, CreatingOverAFileLeavesTheFilesThatItsBytesName) {
  WriteFileSafely(Path("letter.txt"), Pattern(500));
  TSFSHugeFilePartitionHeader header{};
  std::ranges::copy(kPartSignature, header.Signature);
  header.PartitionSize = 1000;
  std::ranges::copy(std::string_view("letter.txt"), header.NextFileName);
  const std::string first(reinterpret_cast<const char*>(&header), sizeof header);
  for (const std::string& bytes : {first + std::string(720, 'x'), first, Pattern(3000)}) {
    WriteFileSafely(Path("doc.zel"), bytes);
    Create(Path("doc.zel"), "new");
    EXPECT_EQ(Content(Path("doc.zel")), "new");
    EXPECT_TRUE(fs::exists(Path("letter.txt")));
  }
}

TEST_F(HostFileTest, DamagedChainsDoNotOpen) {
  fs::create_directory(Path("folder"));
  Create(Path("folder/doc.zel"), Pattern(2000));
  const std::string whole = ReadWholeFile(Path("folder/doc.zel"));
  const auto withNext = [&](std::string_view name) {
    std::string bytes = whole;
    std::ranges::copy(name, bytes.begin() + 16);
    std::fill(bytes.begin() + 16 + name.size(), bytes.begin() + 280, '\0');
    return bytes;
  };
  Create(Path("outside"), Pattern(100));
  for (const std::string& bytes :
       {withNext("doc.zel"), withNext("missing"), withNext("../outside"), whole.substr(0, 999),
        whole.substr(0, 279), std::string("no container")}) {
    WriteFileSafely(Path("folder/doc.zel"), bytes);
    EXPECT_FALSE(TSFSHugeFile(Path("folder/doc.zel"), false, true).Open(false));
  }
  WriteFileSafely(Path("folder/doc.zel"), whole);
  EXPECT_EQ(Content(Path("folder/doc.zel")), Pattern(2000));
}

TEST_F(HostFileTest, FindsTheContainerBehindAStub) {
  const std::string content = "AASFSSGN" + Pattern(500);
  Create(Path("doc.zel"), content);
  const std::string stub = Pattern(333) + "AAMVHFSS in a text";
  WriteFileSafely(Path("run.exe"), stub + ReadWholeFile(Path("doc.zel")));
  TSFSHugeFile file(Path("run.exe"), false, true);
  ASSERT_TRUE(file.Open(false));
  EXPECT_EQ(file.ReadAll(), content);
  file.Seek(0, TSeekOrigin::End);
  const std::string more = Pattern(900, 3);
  file.WriteBuffer(more.data(), more.size());
  file.Close();
  EXPECT_EQ(Content(Path("run.exe")), content + more);
  EXPECT_TRUE(ReadWholeFile(Path("run.exe")).starts_with(stub));
}

TEST_F(HostFileTest, StreamAndMemoryHoldTheSameContent) {
  const std::string content = Pattern(2000);
  Create(Path("doc.zel"), content);
  TSFSHugeFile file(Path("doc.zel"), false, true);
  ASSERT_TRUE(file.Open(false));
  TMemoryStream stream("stub");
  stream.Seek(0, TSeekOrigin::End);
  file.SaveToStream(stream);
  const std::string part = stream.Bytes().substr(4);
  WriteFileSafely(Path("one.zel"), part);
  EXPECT_EQ(Content(Path("one.zel")), content);
  // The reader looks for anything behind PartitionSize in the next part, which does not exist here.
  TSFSHugeFilePartitionHeader header;
  std::memcpy(&header, part.data(), sizeof header);
  EXPECT_GE(header.PartitionSize, stream.Size());

  file.SetInMemory(true);
  file.SetSize(1500);
  file.Close();
  ASSERT_TRUE(file.Open(false));
  EXPECT_EQ(file.ReadAll(), content.substr(0, 1500));
  EXPECT_EQ(Content(Path("doc.zel")), content);
  file.SetInMemory(false);
  file.Close();
  EXPECT_EQ(Content(Path("doc.zel")), content.substr(0, 1500));
  EXPECT_EQ(Files().size(), 4u);
}

TEST_F(HostFileTest, AReplacementTakesItsPlaceOnlyWhenCommitted) {
  const std::string old = Pattern(2000);
  Create(Path("doc.zel"), old);
  for (const bool commit : {false, true}) {
    THostFileReplacement next(Path("doc.zel"));
    {
      TSFSHugeFile source(Path("doc.zel"), true, false);
      ASSERT_TRUE(source.Open(false));
      next.CopyFrom(source);
      TSFSHugeFile file(next.Path(), false, true);
      ASSERT_TRUE(file.Open(false));
      file.Seek(0, TSeekOrigin::End);
      file.WriteBuffer("more", 4);
    }
    EXPECT_EQ(Content(Path("doc.zel")), old);
    EXPECT_THROW(THostFileReplacement(Path("doc.zel")), ESFSError);
    if (commit) next.Commit();
  }
  EXPECT_EQ(Content(Path("doc.zel")), old + "more");
  EXPECT_EQ(Files().size(), 3u);
}

TEST_F(HostFileTest, OneWriterAtATime) {
  Create(Path("doc.zel"), "x");
  TSFSHugeFile writer(Path("doc.zel"), false, false);
  ASSERT_TRUE(writer.Open(false));
  EXPECT_FALSE(TSFSHugeFile(Path("doc.zel"), false, false).Open(false));
  EXPECT_FALSE(TSFSHugeFile(Path("doc.zel"), true, true).Open(false));
  EXPECT_TRUE(TSFSHugeFile(Path("doc.zel"), true, false).Open(false));
}

}  // namespace
}  // namespace orv
