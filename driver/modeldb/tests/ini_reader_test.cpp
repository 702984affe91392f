#include "driver/modeldb/text/ini_reader.h"

#include <gtest/gtest.h>

#include "base/safe_file.h"
#include "base/testing/temporary_root.h"

namespace thermdrv {
namespace {

class IniReader : public testing::Test {
 protected:
  std::string Write(const char* name, std::string_view text) {
    const std::string path = FFolder / name;
    base::WriteFileSafely(path, text);
    FreeIniCache();
    return path;
  }
  void TearDown() override { FreeIniCache(); }

  base::testing::TemporaryFolder FFolder;
};

TEST_F(IniReader, FindsValuesByFileOrder) {
  const std::string path = Write("a.dat",
                                 "Stray=1\r\n[First]\r\n\r\n ;Name=comment\r\n  Name2 = no\r\n"
                                 "  name = \"  two words \"  \r\nName=second\r\nEmpty=\r\n"
                                 " [Second]\r\n[second]\nOnly=\"\nLast=x y  ");
  const struct {
    const char* Section;
    const char* Key;
    std::optional<std::string> Value;
  } cases[] = {
      {"First", "NAME", "  two words "}, {"First", "Empty", ""},
      {"first", "Only", std::nullopt},  // an indented header ends the section before it
      {"Second", "Last", "x y"},         {"Second", "Only", ""},
      {"Missing", "Name", std::nullopt}, {"Missing", "Last", std::nullopt},
      {"First", "Nam", std::nullopt},    {"", "Stray", std::nullopt},
  };
  for (const auto& c : cases)
    EXPECT_EQ(FindIniString(c.Section, c.Key, path), c.Value) << c.Section << ' ' << c.Key;
  EXPECT_EQ(ReadIniString("First", "Name2", path, 2), "n");
}

TEST_F(IniReader, KeepsOneFile) {
  const std::string first = Write("a.dat", "[S]\nK=1\n");
  const std::string second = Write("b.dat", "[S]\nK=2\n");
  EXPECT_EQ(ReadIniString("S", "K", first), "1");
  base::WriteFileSafely(first, "[S]\nK=3\n");
  EXPECT_EQ(ReadIniString("S", "K", first), "1");
  EXPECT_EQ(ReadIniString("S", "K", second), "2");
  EXPECT_EQ(ReadIniString("S", "K", first), "3");
}

TEST_F(IniReader, ReadsOnlyPlainFiles) {
  EXPECT_EQ(ReadIniString("S", "K", (FFolder / "missing").string()), "");
  EXPECT_EQ(ReadIniString("S", "K", FFolder.Path().string()), "");
  EXPECT_EQ(ReadIniString("S", "K", "/dev/zero"), "");
  // Paths of stored settings are written with the other slash.
  const std::string path = Write("a.dat", "[S]\nK=1\n");
  EXPECT_EQ(ReadIniString("S", "K", FFolder.Path().string() + "\\a.dat"), "1");
}

}  // namespace
}  // namespace thermdrv
