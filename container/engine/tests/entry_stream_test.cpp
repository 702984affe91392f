#include <gtest/gtest.h>

#include <cstring>

#include "base/testing/temporary_root.h"
#include "container/engine/error.h"
#include "container/engine/tests/entries.h"
#include "container/engine/tests/pattern.h"

namespace orv {
namespace {

using Level = TSFSCompressionLevel;

class EntryStreamTest : public ::testing::Test {
 protected:
  EntryStreamTest() : FContainer(FFolder / "doc.zel", fmCreate) {}

  // Returns the entry's stored bytes, still compressed.
  std::string Stored(const std::string& name) {
    return TSFSUserFileStream(FContainer, name, fmOpenRead).ReadAll();
  }

  void Overwrite(const std::string& name, const std::string& bytes) {
    TSFSUserFileStream stream(FContainer, name, fmCreate);
    stream.WriteBuffer(bytes.data(), bytes.size());
  }

  base::testing::TemporaryFolder FFolder;
  TSingleFileSystem FContainer;
};

TEST_F(EntryStreamTest, StoresBlocksThatReadersCanFollow) {
  const std::string content = Pattern(1'048'577);
  Put(FContainer, "a", content);
  const std::string stored = Stored("a");
  TSFSFileHeader header;
  std::memcpy(&header, stored.data(), sizeof header);
  EXPECT_EQ(std::string(header.signature, 4), "AACS");
  EXPECT_EQ(header.BlockSize, 524'288);
  EXPECT_EQ(header.NumBlocks, 3);
  EXPECT_EQ(header.version, 2.0F);
  size_t at = sizeof header;
  for (const uint32_t size : {524'288, 524'288, 1}) {
    TSFSHeader block;
    std::memcpy(&block, stored.data() + at, sizeof block);
    EXPECT_EQ(block.trueSize, size);
    EXPECT_EQ(block.nextHeaderNo, block.packedSize + 16);
    at += block.nextHeaderNo;
  }
  EXPECT_EQ(at, stored.size());
  EXPECT_EQ(Get(FContainer, "a"), content);

  Put(FContainer, "empty", "");
  EXPECT_EQ(Stored("empty").size(), 128u);
  EXPECT_EQ(Get(FContainer, "empty"), "");
}

TEST_F(EntryStreamTest, ChangesAnywhereKeepTheRest) {
  const std::string path = FFolder / "old.zel";
  const std::string first = std::string(700'000, 'x') + Pattern(1'500'000);
  const struct {
    float Version;  // containers before 2.602 count offsets from the start of the entry
    Level Codec;
  } cases[] = {{6.0F, Level::sfsNone}, {6.0F, Level::zlibFastest}, {2.6F, Level::zlibFastest}};
  for (const auto& [version, level] : cases) {
    {
      TPageFileManager file(path, fmCreate, "", "", "", false, {});
      file.Header.Version = version;
      file.SaveSFHeader();
    }
    TSingleFileSystem container(path, fmOpenReadWrite);
    EXPECT_EQ(container.IsSFSRelativeOffsets(), version > 5);
    std::string content = first;
    {
      TSFSFileStream stream(container, "a", fmCreate, "", "", "", level);
      stream.WriteBuffer(content.data(), content.size());
      const auto put = [&](int64_t at, const std::string& bytes) {
        stream.SetPosition(at);
        stream.WriteBuffer(bytes.data(), bytes.size());
        content.resize(std::max(content.size(), at + bytes.size()));
        content.replace(at, bytes.size(), bytes);
        ASSERT_EQ(stream.ReadAll(), content) << at;
      };
      const auto cut = [&](int64_t size) {
        stream.SetSize(size);
        content.resize(size);
        ASSERT_EQ(stream.ReadAll(), content) << size;
      };
      put(100, Pattern(300'000, 5));     // compresses worse: the later blocks move
      put(100, std::string(1000, 'y'));  // compresses better: the block keeps its space
      put(2'199'990, Pattern(50));       // starts within the data and ends behind it
      put(2'900'000, Pattern(600'000));  // behind a gap
      cut(2 * 524'288);
      cut(600'001);
      cut(1'200'000);
      cut(0);
      put(0, "again");
      put(1'000'000, "and again");
    }
    EXPECT_TRUE(Get(container, "a") == content);
    std::string log;
    EXPECT_TRUE(container.Repair(log, true));
    EXPECT_TRUE(Get(container, "a") == content);
  }
}

TEST_F(EntryStreamTest, WhatHasNoSignatureIsRaw) {
  for (const std::string& content : {std::string("AACS"), Pattern(127), Pattern(5000)}) {
    Overwrite("raw", content);
    TSFSFileStream stream(FContainer, "raw", fmOpenRead);
    EXPECT_FALSE(stream.HasSFSHeaderSignature());
    EXPECT_EQ(stream.ReadAll(), content);
    EXPECT_THROW(stream.Write("x", 1), ESFSError);
    EXPECT_THROW(stream.SetSize(0), ESFSError);
  }
}

TEST_F(EntryStreamTest, StoringWholeKeepsTheOldUntilItIsDone) {
  Put(FContainer, "a", "old");
  const auto store = [&](const std::string& name, const std::string& content) {
    PutWhole(FContainer, name, content, "", Level::sfsNone);
  };
  {
    TSFSFileStream open(FContainer, "a", fmOpenRead);
    EXPECT_THROW(store("a", "new"), ESFSError);
  }
  FContainer.CreateDir("folder");
  EXPECT_THROW(store("folder", "new"), ESFSError);
  EXPECT_EQ(Get(FContainer, "a"), "old");
  const std::string blockLike = "AACS" + Pattern(1000);
  store("a", blockLike);
  store("folder\\b", "new");
  EXPECT_EQ(Get(FContainer, "a"), blockLike);
  EXPECT_EQ(Get(FContainer, "folder\\b"), "new");
}

TEST_F(EntryStreamTest, StoresAnewUnderAnotherLevelOrPassword) {
  const std::string content = Pattern(1'300'000);
  Put(FContainer, "a", content, "pw");
  Put(FContainer, "a.bak", "somebody else's");
  FContainer.FileSetAttr("a", faReadOnly);
  {
    TSFSFileStream stream(FContainer, "a", fmOpenReadWrite, "pw");
    stream.SetCompressionLevel(Level::zlibNormal);
    EXPECT_EQ(stream.CompressionLevel(), Level::zlibNormal);
    EXPECT_EQ(stream.ReadAll(), content);
    TSFSFileStream reader(FContainer, "a", fmOpenRead, "pw");
    EXPECT_THROW(stream.ChangeEncryption("new", "", ""), ESFSError);
  }
  EXPECT_EQ(Get(FContainer, "a", "pw"), content);
  EXPECT_EQ(FContainer.GetControlQuestion("a"), "Which?");
  {
    TSFSFileStream stream(FContainer, "a", fmOpenReadWrite, "pw");
    EXPECT_ANY_THROW(stream.ChangeEncryption(std::string(33, 'p'), "", ""));
    stream.ChangeEncryption("new", "", "");
  }
  EXPECT_FALSE(FContainer.IsPasswordValid("a", "pw"));
  EXPECT_EQ(Get(FContainer, "a", "new"), content);
  EXPECT_EQ(Get(FContainer, "a.bak"), "somebody else's");
  EXPECT_EQ(FContainer.FileGetAttr("a"), faReadOnly);
}

TEST_F(EntryStreamTest, DamagedBlocksAreNeverDelivered) {
  const std::string content = Pattern(1'200'000);
  Put(FContainer, "a", content);
  const std::string stored = Stored("a");
  const auto with = [&](size_t at, std::string_view bytes) {
    std::string changed = stored;
    changed.replace(at, bytes.size(), bytes);
    return changed;
  };
  using namespace std::string_view_literals;
  const struct {
    const char* What;
    std::string Bytes;
  } cases[] = {
      {"check sum", with(128 + 8, "\1\2"sv)},
      {"compressed bytes", with(100'000, "damage"sv)},
      {"true size", with(128 + 4, "\xFF\xFF\xFF\x7F"sv)},
      {"packed size", with(128, "\xFF\xFF\xFF\x7F"sv)},
      {"ring of blocks", with(128 + 12, "\0\0\0\0"sv)},
      {"number of blocks", with(12, "\xFF\xFF\xFF\xFF"sv)},
      {"block size", with(4, "\0\0\0\0"sv)},
      {"large block size", with(4, "\0\0\0\x7F"sv)},
      {"custom header", with(23, "\0\0\0\x80"sv)},
      {"level", with(20, "\xC8"sv)},
      {"last block cut", stored.substr(0, stored.size() - 10)},
  };
  for (const auto& [what, bytes] : cases) {
    Overwrite("a", bytes);
    EXPECT_THROW(Get(FContainer, "a"), ESFSError) << what;
  }
}

TEST_F(EntryStreamTest, ACutEntryIsMendedOnDiskOnlyForWriters) {
  Put(FContainer, "a", Pattern(1'200'000));
  std::string stored = Stored("a");
  TSFSHeader first;
  std::memcpy(&first, stored.data() + 128, sizeof first);
  stored.resize(128 + first.nextHeaderNo + 10);
  Overwrite("a", stored);
  EXPECT_EQ(Get(FContainer, "a"), Pattern(1'200'000).substr(0, 524'288));
  EXPECT_EQ(Stored("a"), stored);
  EXPECT_EQ(TSFSFileStream(FContainer, "a", fmOpenReadWrite).Size(), 524'288);
  EXPECT_EQ(Stored("a").size(), 128u + first.nextHeaderNo);
}

TEST_F(EntryStreamTest, CopiesTellTheirProgress) {
  TMemoryStream source(Pattern(1'500'000));
  TSFSFileStream stream(FContainer, "a", fmCreate, "", "", "", Level::zlibFastest);
  std::vector<int> percent;
  stream.OnProgress = [&](double done) { percent.push_back(static_cast<int>(done)); };
  stream.LoadFromStream(source);
  EXPECT_EQ(percent, (std::vector<int>{0, 34, 69, 100, 100}));
  TMemoryStream target;
  stream.SaveToStream(target);
  EXPECT_EQ(target.Bytes(), source.Bytes());
}

}  // namespace
}  // namespace orv
