#include "driver/modeldb/loading/card_images.h"

#include <gtest/gtest.h>

#include "base/fixed_text.h"
#include "base/root_folder.h"
#include "driver/modeldb/tests/installed_printer.h"
#include "driver/modeldb/tests/model_library_fixture.h"

namespace thermdrv {
namespace {

std::string Widths(const std::string& key, int lines) {
  std::string text;
  for (int i = 1; i <= lines; ++i) {
    text += key + "_" + std::to_string(i) + "=";
    for (int j = 0; j < 32; ++j) text += "001A";
    text += "\n";
  }
  return text;
}

const std::string kCard =
    "[CARD]\nCardSize=512\n"
    "[FORMAT1]\nId=1200\nName=Digits\nCodes=48.57\n[FORMAT3]\nId=1\n"
    "[FONT0]\nDownloaded=0\nName=Gone\n"
    "[FONT1]\nDownloaded=1\nDownloadID=12\nName=Slab\nAveWidth=0\nHeight=30\n"
    "RecallEsc={Data}\nYExpansions=1,2\n" +
    Widths("ProportTable", 7) +
    "[GRAPHIC0]\nDownloaded=1\nDownloadID=3\nName=Logo\nWidth=80\nHeight=40\n";

class CardImages : public testing::Test {
 protected:
  DriverDevMode WithImage(const char* name) {
    DriverDevMode devMode;
    InitDefaultDevMode(devMode, u"Labels", FPrinter.LoadModel().get());
    base::SetText(devMode.Private.CardImages[1], name);
    return devMode;
  }
  void WriteImage(const std::filesystem::path& path, std::string_view text) {
    std::filesystem::create_directories(path.parent_path());
    base::WriteFileSafely(path, text);
    FreeIniCache();
  }

  InstalledPrinter FPrinter{"ORVH80203"};
  const std::filesystem::path FRoot = base::RootFolder();
};

TEST_F(CardImages, BringFormatsFontsAndGraphics) {
  WriteImage(FRoot / "Fonts.MMF", kCard);
  const DriverDevMode devMode = WithImage("Fonts");
  const auto model = FPrinter.LoadModel(&devMode);
  ASSERT_TRUE(model);
  const FormatTable& format = model->FormatTables.back();
  EXPECT_EQ(format.Id, 1200);
  EXPECT_TRUE(format.Allows('5') && format.Allows('\n') && !format.Allows('A'));
  const DeviceFont& font = model->Fonts.back();
  EXPECT_EQ(base::TextOf(font.Family), "Slab");
  EXPECT_EQ(font.Number, 12);
  EXPECT_EQ(font.CardSlot, 1);
  EXPECT_EQ(font.Width, 10);
  EXPECT_STREQ(&model->RecallTemplates[font.RecallTemplate], "{Data}");
  EXPECT_EQ(model->ProportTables[font.ProportTable - 1].Widths['A' + 1], 26);
  ASSERT_EQ(model->StoredGraphics.size(), 1u);
  EXPECT_EQ(model->StoredGraphics[0].Width, 80);

  // A font without the widths of all its characters would be printed incorrectly.
  WriteImage(FRoot / "Fonts.MMF", kCard + "[FONT2]\nDownloaded=1\nName=Cut\n");
  EXPECT_FALSE(FPrinter.LoadModel(&devMode));
}

TEST_F(CardImages, AreFoundByTheirMark) {
  const std::string beside = FRoot.string() + "\\printer.dat";
  EXPECT_EQ(GetSlotImagePath(WithImage("There(0)"), 1, beside), FRoot.string() + "\\There.MMF");
  const std::filesystem::path downloader = FRoot / "common" / "Font Downloader";
  WriteImage(downloader / "There.MMF", "");
  const std::string folder = GetFontDownloaderFolder();
  ASSERT_EQ(folder, downloader.string());
  const struct {
    const char* Name;
    std::string Path;
  } cases[] = {
      {"", ""},
      {"There", folder + "\\There.MMF"},
      {"There(0)", FRoot.string() + "\\There.MMF"},
      {"Lost", FRoot.string() + "\\Lost.MMF"},
      {"Lost(1)", folder + "\\Lost.MMF"},
      {"..\\..\\Lost(1)", folder + "\\Lost.MMF"},
  };
  for (const auto& c : cases)
    EXPECT_EQ(GetSlotImagePath(WithImage(c.Name), 1, beside), c.Path) << c.Name;
  EXPECT_EQ(MakeMmfPathBeside("printer.dat", "There"), "");
}

TEST_F(CardImages, OwnCardFramesInverseText) {
  FPrinter.WriteBeside(".DAT", "[FileInfo]\nBase=ORVH80203\n");
  TestModelLibrary library;
  compiler::ModelDescription description{"OWN", {}};
  description.Sections["Version"] = {{"Version", "8"}};
  description.Sections["ConstParams"] = {{"CustomFonts", "1"}};
  library.UseModels({description});
  WriteImage(FRoot / "CUSTOM.MMC",
             "[CARD]\nCardSize=1\nInvOn=\\033\"R1\\q\nInvOff=a:b}\n"
             "[FONT0]\nDownloaded=1\nName=Own\nRecallEsc=K\n" +
                 Widths("ProportTable", 7));
  const auto model = FPrinter.LoadModel();
  ASSERT_TRUE(model);
  EXPECT_EQ(model->Card.InvOn, "\x1b\"R1\\q");
  EXPECT_EQ(model->Fonts.at(0).Number, 100);
  // Special characters in the texts of a card must not be interpreted as template syntax.
  EXPECT_STREQ(&model->RecallTemplates[model->Fonts[0].RecallTemplate],
               R"({x#4}\000{y#4}\000{xThick#4}\000{yThick#4}\000{width#4}\000{ID#3}\000K\000)"
               R"({Flag&2048?"\033\042R1\134q":""}{Data}{Flag&2048?"a\072b\175":""}\000)");
}

}  // namespace
}  // namespace thermdrv
