#include "platform/files.h"

#include <gtest/gtest.h>

#include "base/safe_file.h"
#include "base/testing/temporary_root.h"
#include "platform/mapped_file.h"
#include "platform/profile.h"
#include "platform/types.h"

namespace platform {
namespace {

using base::testing::TemporaryRoot;

TEST(NativePath, StaysBelowTheRootAndFindsOtherLetterCase) {
  const TemporaryRoot root;
  const auto drive = root / "drive_c";
  std::filesystem::create_directories(drive / "Tmp");
  base::WriteFileSafely(drive / "Tmp" / "Card.MMF", "x");
  const struct {
    const char16_t* Stored;
    std::filesystem::path Native;
  } kCases[] = {
      {u"c:\\tmp\\CARD.mmf", drive / "Tmp" / "Card.MMF"},
      {u"C:\\tmp\\new\\port.log", drive / "Tmp" / "new" / "port.log"},
      {u"c:\\..\\..\\etc\\passwd", drive / "etc" / "passwd"},
      {u"c:..\\registry", drive / "registry"},
      {u"/usr\\LIB", "/usr/lib"},
      {u"models\\PR1.DAT", "models/PR1.DAT"},
  };
  for (const auto& c : kCases) EXPECT_EQ(NativePath(c.Stored), c.Native);
}

TEST(Mapping, SharedBlockLivesAsLongAsItsCreator) {
  const TemporaryRoot root;
  EXPECT_FALSE(SharedMemory::Open(u"VLM_MAIN", SharedMemory::Access::Read));
  EXPECT_EQ(GetLastError(), ERROR_FILE_NOT_FOUND);
  auto block = SharedMemory::Create(u"VLM_MAIN", 100);
  ASSERT_TRUE(block);
  EXPECT_FALSE(SharedMemory::Create(u"VLM_MAIN", 10));
  {
    const auto writer = SharedMemory::Open(u"VLM_MAIN", SharedMemory::Access::Write);
    ASSERT_EQ(writer->Size(), 100u);
    writer->Data()[99] = 7;
  }
  EXPECT_EQ(block->Data()[99], 7);
  const auto late = SharedMemory::Open(u"VLM_MAIN", SharedMemory::Access::Read);
  block.reset();
  EXPECT_EQ(late->Data()[99], 7);
  EXPECT_FALSE(SharedMemory::Open(u"VLM_MAIN", SharedMemory::Access::Read));
  EXPECT_TRUE(SharedMemory::Create(u"VLM_MAIN", 10));
}

TEST(Mapping, ReadsFiles) {
  const TemporaryRoot root;
  base::WriteFileSafely(root / "full", "abc");
  base::WriteFileSafely(root / "empty", "");
  EXPECT_EQ(MappedFile::Open(root / "full")->Bytes(), "abc");
  EXPECT_EQ(MappedFile::Open(root / "empty")->Bytes(), "");
  EXPECT_FALSE(MappedFile::Open(root / "missing"));
  EXPECT_FALSE(MappedFile::Open(root.Path()));
}

TEST(Profile, ReadsAndWritesSettingsFiles) {
  const TemporaryRoot root;
  const auto file = root / "stocks.ppr";
  base::WriteFileSafely(file,
                        "; stocks\r\n[ PAPER0 ]\r\n Name = \" Vellum \" \r\nWidth=-120mm\r\n"
                        ";Height=5\r\nEmpty=\r\n\r\n[Paper1]\r\nName='x'");
  EXPECT_EQ(GetPrivateProfileStringA("paper0", "NAME", "none", file), " Vellum ");
  EXPECT_EQ(GetPrivateProfileStringA("PAPER1", "Name", "none", file), "x");
  EXPECT_EQ(GetPrivateProfileStringA("PAPER0", "Height", "none", file), "none");
  EXPECT_EQ(GetPrivateProfileStringA("PAPER0", "Empty", "none", file), "");
  EXPECT_EQ(GetPrivateProfileStringA("PAPER2", "Name", "none", file), "none");
  EXPECT_EQ(GetPrivateProfileIntA("PAPER0", "Width", 1, file), -120);
  EXPECT_EQ(GetPrivateProfileIntA("PAPER0", "Gap", 1, file), 1);

  EXPECT_TRUE(WritePrivateProfileStringA("PAPER0", "width", "80\n[PAPER1]", file));
  EXPECT_TRUE(WritePrivateProfileStringA("PAPER0", "Gap", "30", file));
  EXPECT_TRUE(WritePrivateProfileStringA("PAPER2", "Name", "y", file));
  EXPECT_EQ(base::ReadWholeFile(file),
            "; stocks\r\n[ PAPER0 ]\r\n Name = \" Vellum \" \r\nwidth=80 [PAPER1]\r\n"
            ";Height=5\r\nEmpty=\r\nGap=30\r\n\r\n[Paper1]\r\nName='x'\r\n[PAPER2]\r\nName=y\r\n");
  EXPECT_EQ(GetPrivateProfileIntA("PAPER0", "Gap", 1, file), 30);
}

}  // namespace
}  // namespace platform
