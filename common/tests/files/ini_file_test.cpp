#include "common/files/ini_file.h"

#include <gmock/gmock.h>

#include <QLocale>
#include <filesystem>
#include <system_error>

#include "base/safe_file.h"
#include "base/testing/temporary_root.h"
#include "common/files/host_path.h"
#include "common/testing/print_qt.h"

namespace orv {
namespace {

using testing::ElementsAre;

class IniFile : public testing::Test {
 protected:
  QString Write(std::string_view bytes) {
    base::WriteFileSafely(FFolder / "zel.ini", bytes);
    return Path();
  }
  std::string Stored() const { return base::ReadWholeFile(FFolder / "zel.ini"); }
  QString Path() const { return FromHostPath(FFolder / "zel.ini"); }

 private:
  base::testing::TemporaryFolder FFolder;
};

TEST_F(IniFile, KeepsWhatItDoesNotChange) {
  TzelIniFile file(
      Write("; made by hand\r\n\r\n"
            "[General]\r\n"
            "  Name = Line 4 \r\n"
            "; Path=off\r\n"
            "not a value\r\n"
            "\r\n"
            "[Other]\r\n"
            "Path=/tmp"));
  EXPECT_EQ(file.ReadString("general", "NAME"), "Line 4");
  EXPECT_THAT(file.ReadSections(), ElementsAre("General", "Other"));
  EXPECT_THAT(file.ReadSectionValues("General"), ElementsAre("Name=Line 4"));

  file.WriteBool("General", "Shown", true);
  file.WriteString("Other", "path", "/data");
  file.WriteString("New", "Text", "a\n[Other]");  // must not open a section
  file.UpdateFile();
  EXPECT_EQ(Stored(),
            "; made by hand\r\n\r\n"
            "[General]\r\n"
            "  Name = Line 4 \r\n"
            "; Path=off\r\n"
            "not a value\r\n"
            "Shown=1\r\n"
            "\r\n"
            "[Other]\r\n"
            "path=/data\r\n"
            "\r\n"
            "[New]\r\n"
            "Text=a [Other]\r\n");

  file.DeleteKey("General", "shown");
  file.EraseSection("OTHER");
  EXPECT_FALSE(file.ValueExists("General", "Shown"));
  EXPECT_THAT(file.ReadSections(), ElementsAre("General", "New"));
}

TEST_F(IniFile, ReadsAndWritesNumbersWhateverTheLocale) {
  QLocale::setDefault(QLocale::German);
  TzelIniFile file(Write("[N]\nComma=2,5\nEmpty=\nHex=0x10\nBad=1x\n"));
  file.WriteFloat("N", "Real", 2.5);
  EXPECT_EQ(file.ReadString("N", "Real"), "2.5");
  EXPECT_EQ(file.ReadFloat("N", "Real", 0), 2.5);
  for (const char* key : {"Comma", "Empty", "Missing"}) EXPECT_EQ(file.ReadFloat("N", key, 7), 7);
  EXPECT_EQ(file.ReadInteger("N", "Hex", 0), 16);
  EXPECT_EQ(file.ReadInteger("N", "Bad", 7), 7);
  EXPECT_TRUE(file.ReadBool("N", "Missing", true));
  QLocale::setDefault(QLocale::c());
}

TEST_F(IniFile, IsWrittenWhenAskedOnly) {
  { TzelIniFile(Path()).WriteString("A", "b", "c"); }
  EXPECT_FALSE(std::filesystem::exists(Path().toStdString()));
  {
    TzelIniFile file(Path());
    file.SetFlushOnDestroy(true);
    file.WriteString("A", "b", "c");
  }
  EXPECT_EQ(TzelIniFile(Path()).ReadString("A", "b"), "c");

  TzelIniFile lost(Path() + "/below a file/zel.ini");
  lost.WriteString("A", "b", "c");
  EXPECT_THROW(lost.UpdateFile(), std::system_error);
}

TEST_F(IniFile, LosesNoCharacter) {
  const struct {
    std::string_view Old;
    const char* Added;
    std::string_view New;
  } cases[] = {
      {"[A]\nx=\xE4\n", "ö", "[A]\nx=\xE4\ny=\xF6\n"},        // the file stays Windows-1252
      {"[A]\nx=\xE4\n", "Ж", "\xEF\xBB\xBF[A]\nx=ä\ny=Ж\n"},  // Windows-1252 lacks this character
      {"[A]\nx=ä\n", "Ж", "[A]\nx=ä\ny=Ж\n"},                 // UTF-8 without a byte order mark
      {"\xEF\xBB\xBF[A]\nx=ä\n", "b", "\xEF\xBB\xBF[A]\nx=ä\ny=b\n"},
  };
  for (const auto& each : cases) {
    TzelIniFile file(Write(each.Old));
    EXPECT_EQ(file.ReadString("A", "x"), "ä");
    file.WriteString("A", "y", each.Added);
    file.UpdateFile();
    EXPECT_EQ(Stored(), each.New);
  }
}

}  // namespace
}  // namespace orv
