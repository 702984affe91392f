#include "common/files/shared_file.h"

#include <gtest/gtest.h>

#include <filesystem>

#include "base/safe_file.h"
#include "base/testing/temporary_root.h"
#include "common/files/host_path.h"

namespace orv::TzelUtils {
namespace {

using enum TShareMode;

class SharedFile : public testing::Test {
 protected:
  QString Path(const char* name) const { return FromHostPath(FFolder / name); }
  bool Exists(const char* name) const { return std::filesystem::exists(FFolder / name); }
  std::string Content(const char* name) const { return base::ReadWholeFile(FFolder / name); }

  base::testing::TemporaryFolder FFolder;
};

TEST_F(SharedFile, DeniesOthers) {
  base::WriteFileSafely(FFolder / "a", "text");
  {
    const auto reader = OpenForReading(Path("a"), DenyWrite);
    EXPECT_TRUE(OpenForReading(Path("a"), DenyWrite));
    EXPECT_FALSE(OpenLongFilename(Path("a"), DenyWrite));
    EXPECT_FALSE(CreateLongFileName(Path("a"), DenyWrite));
    EXPECT_EQ(Content("a"), "text");  // the open failed before the file was emptied
  }
  EXPECT_FALSE(OpenLongFilename(Path("missing"), DenyAll, true));
  EXPECT_TRUE(OpenLongFilename(Path("a"), DenyAll, true));
  EXPECT_FALSE(Exists("a"));
}

TEST_F(SharedFile, IsCopiedWholeOrNotAtAll) {
  const std::string big(3'000'000, 'x');
  base::WriteFileSafely(FFolder / "source", big);
  base::WriteFileSafely(FFolder / "empty", "");
  base::WriteFileSafely(FFolder / "old", "old");

  // When the copy fails, the source file must not be deleted.
  EXPECT_FALSE(CustomFileCopy(Path("source"), Path("no folder/copy"), DenyAll, true));
  EXPECT_FALSE(CustomFileCopy(Path("source"), Path("./source"), DenyAll, true));
  EXPECT_FALSE(CustomFileCopy(Path("missing"), Path("old"), DenyAll, true));
  {
    const auto writer = OpenLongFilename(Path("source"), DenyWrite);
    EXPECT_FALSE(CustomFileCopy(Path("source"), Path("old"), DenyWrite, true));
  }
  EXPECT_EQ(Content("source"), big);
  EXPECT_EQ(Content("old"), "old");

  EXPECT_TRUE(CustomFileCopy(Path("empty"), Path("copy of empty"), DenyWrite, false));
  EXPECT_EQ(Content("copy of empty"), "");
  EXPECT_TRUE(Exists("empty"));
  EXPECT_TRUE(CustomFileCopy(Path("source"), Path("old"), DenyWrite, true));
  EXPECT_EQ(Content("old"), big);
  EXPECT_FALSE(Exists("source"));
}

}  // namespace
}  // namespace orv::TzelUtils
