#include <random>

#include "base/safe_file.h"
#include "base/text.h"
#include "driver/modeldb/text/ini_reader.h"
#include "driver/setup/install_driver.h"
#include "driver/ui/lists/custom_commands.h"
#include "driver/ui/lists/stock_list.h"
#include "driver/ui/settings_files/export_settings.h"
#include "driver/ui/settings_files/import_settings.h"
#include "driver/ui/sheets/ui_context.h"
#include "driver/ui/testing/test_printer.h"
#include "platform/files.h"

namespace thermui::testing {
namespace {

using base::ReadWholeFile;
using base::WriteFileSafely;
using base::testing::TemporaryFolder;

const std::string kHead = "[FileInfo]\nType=Driver Configuration File\n";
const std::string kBody =
    "[Barcodes]\nBarcodeNum=1\n[BARFONT0]\nName=Cells\nID=24\nKind=3\nWidth=4\nECC=200\nFlags=16\n"
    "[COMMAND_FONT0]\nName=Raw\nPrefixType=2\nPrefix=\\22\\1BA\\0D\\0A\\5C41\nSuffixType=1\nSuffix="
    "/a b\n"
    "[PAPER0]\nName=\" Odd\"\nWidth=300\nHeight=200\nDarkness=-4\nGapOffset=-7\nSize=236\n"
    "[Parameters]\nOrientation=3\nDarkness=7x\nHDPI=0\nSwitch20=5\nSpoolMode=0\n"
    "[MemoryCard0]\nFileName=Card\nCardSize=512\nFontIndex=2000000000\nBmpIndex=1\nFontStartIndex="
    "1\n"
    "[FONT1]\nName=Mono\n[GRAPHIC0]\nName=Logo\nWidth=8\n"
    "[Custom Escape]\nStartPageData=a\\20\\C8\nEndPageFile=C:\\end.prn\nEndPageData=\\00\\FF\n";

void Import(TestPrinter& printer, const std::string& text, std::vector<Script> answers = {}) {
  const std::string file = printer.Root() / "in.DRS";
  WriteFileSafely(file, text);
  answers.insert(answers.begin(), ChooseFile(file));
  printer.DocumentSheet([&](WindowDriver& sheet) {
    sheet.TurnTo(133);
    sheet.Click(101, answers);
  });
}

void Export(TestPrinter& printer, const std::string& file, std::vector<Script> answers = {}) {
  answers.insert(answers.begin(), ChooseFile(file));
  printer.DocumentSheet([&](WindowDriver& sheet) {
    sheet.TurnTo(133);
    sheet.Click(102, answers);
  });
}

// Returns the lines of the registry that belong to the printer's data.
std::string PrinterData(const TestPrinter& printer) {
  const std::string registry = ReadWholeFile(printer.Root() / "registry");
  return registry.substr(registry.find("Labels\\PrinterDriverData"));
}

}  // namespace

TEST(SettingsFiles, AnExportGivesAFreshPrinterTheSameData) {
  const TemporaryFolder folder;
  std::string data, card;
  DriverDevMode devMode;
  {
    TestPrinter printer;
    Import(printer, kHead + kBody);
    EXPECT_EQ(printer.Param("Orientation"_param), 3);
    EXPECT_EQ(printer.Param("Darkness"_param), 7);
    EXPECT_EQ(printer.Param(406), 5);
    EXPECT_EQ(printer.Param("HDPI"_param), 203);
    EXPECT_EQ(GetCustomCommand(printer.DevMode, 4).Text, "a \xC8");
    EXPECT_STREQ(printer.Model()->CommandFonts.at(0).Prefix,
                 "\"\x1B"
                 "A\r\n\\41");
    EXPECT_STREQ(printer.Model()->Stocks.at(0).Name, " Odd");
    card = ReadWholeFile(DriverFolder() / "Card.MMF");
    EXPECT_EQ(ReadIniString("CARD", "FontIndex", (DriverFolder() / "Card.MMF").native()), "1");
    std::ranges::copy("Card", printer.DevMode.Private.CardImages[2]);
    Export(printer, folder / "out");
    data = PrinterData(printer);
    devMode = printer.DevMode;
  }
  TestPrinter fresh;
  Import(fresh, ReadWholeFile(folder / "out.drs"));
  EXPECT_EQ(PrinterData(fresh), data);
  EXPECT_EQ(ReadWholeFile(DriverFolder() / "Card.MMF"), card);
  EXPECT_EQ(ReadWholeFile(platform::NativePath(u"C:\\end.prn")), std::string("\0\xFF", 2));
  for (int param = kJobParams.First; param < kJobParams.End(); ++param)
    EXPECT_EQ(fresh.Param(param), GetDevModeParam(devMode, param)) << GetParamName(param);
  for (int number = 0; number < kCustomCommandCount; ++number)
    EXPECT_EQ(GetCustomCommand(fresh.DevMode, number).Text, GetCustomCommand(devMode, number).Text);
}

TEST(SettingsFiles, AnImportReplacesTheValuesOfTheChosenStock) {
  TestPrinter printer;
  Import(printer, kHead + kBody);
  const auto data = CreateUiContext(printer.Handle(), nullptr, false);
  ApplyStockToDevMode(data->Model->Stocks, data->DevMode, 1);
  ASSERT_EQ(FindStockIndex(*data->Model, data->DevMode), 1);
  ImportDriverSettings(*data, printer.Root() / "in.DRS");
  EXPECT_EQ(data->StockIndex, 0);
}

TEST(SettingsFiles, AnImportNeverWritesOrPrintsAHostFileOfItsChoice) {
  const TemporaryFolder outside;
  const std::string victim = outside / "victim";
  WriteFileSafely(victim, "secret");
  TestPrinter printer;
  Import(printer, kHead + "[Custom Escape]\nStartDocumentFile=" + victim +
                      "\nStartDocumentData=evil\nEndDocumentFile=" + victim +
                      "\nStartPageFile=" + victim + "\nStartPageData=secret\n");
  const auto sent = [&](int number) {
    return ReadWholeFile(
        platform::NativePath(base::DecodeBytes(GetCustomCommand(printer.DevMode, number).Text)));
  };
  EXPECT_EQ(ReadWholeFile(victim), "secret");
  EXPECT_EQ(sent(0), "evil");
  EXPECT_EQ(sent(1), "");
  EXPECT_EQ(GetCustomCommand(printer.DevMode, 4).Text, victim);
}

TEST(SettingsFiles, AFileThatIsRefusedChangesNothing) {
  TestPrinter printer;
  printer.DocumentSheet([](WindowDriver&) {});
  const std::string before = PrinterData(printer);
  const std::pair<std::string, const char*> cases[] = {
      {"[FileInfo]\nType=driver configuration file\n", nullptr},
      {kHead + "Printer Type=232\n", "do not belong to the same type"},
      {kHead + "[MemoryCard3]\nFileName=../up\n", "MemoryCard3"},
      {kHead + "[COMMAND_FONT1]\nName=L\nPrefixType=2\nPrefix=" + std::string(256, 'x') + '\n',
       "Prefix"},
      {kHead + "[Custom Escape]\nEndDatPageData=" + std::string(80, 'x') + '\n', "EndDatPageData"},
  };
  for (const auto& [head, message] : cases) {
    Import(printer, head + kBody,
           message ? std::vector{ExpectMessage(message)} : std::vector<Script>());
    EXPECT_EQ(PrinterData(printer), before) << head;
    EXPECT_EQ(printer.Param("Orientation"_param), 0);
    EXPECT_FALSE(std::filesystem::exists(DriverFolder() / "Card.MMF"));
  }
  std::filesystem::create_directories(DriverFolder() / "Card.MMF");
  Import(printer, kHead + kBody, {ExpectMessage("could not be stored")});
  EXPECT_EQ(PrinterData(printer), before);
}

TEST(SettingsFiles, AFailedExportLeavesTheOldFile) {
  TestPrinter printer;
  WriteFileSafely(printer.Root() / "old.drs", "old");
  WriteFileSafely(printer.Root() / "huge", std::string(20000, '\0'));
  SetCustomCommand(printer.DevMode, 0, {CommandKind::File, printer.Root() / "huge"});
  Export(printer, printer.Root() / "old.drs", {ExpectMessage("StartDocumentData")});
  EXPECT_EQ(ReadWholeFile(printer.Root() / "old.drs"), "old");
}

TEST(SettingsFiles, ADataFileThatIsOneBecomesTheNewPrintersDefaults) {
  TestPrinter printer({.DataFile = kHead + "Printer Type=213\n" + kBody});
  EXPECT_EQ(printer.Param("Darkness"_param), 7);
  EXPECT_EQ(printer.Model()->Stocks.size(), 1u);
}

TEST(SettingsFiles, DamagedFilesStayInsideTheRoot) {
  const TemporaryFolder outside;
  TestPrinter printer;
  const std::string whole = kHead + kBody + "StartDocumentFile=" + (outside / "x").native() +
                            "\nStartDocumentData=y\n[MemoryCard1]\nFileName=Other\n";
  const std::string pieces[] = {"../", "\\", "-2147483648", "99999999999",          "\"",
                                "\n[", "=",  {'\0'},        std::string(40000, 'z')};
  std::mt19937 random(7);
  const auto damaged = [&](std::string text) {
    for (int edits = 1 + random() % 4; edits > 0; --edits) {
      const size_t at = std::min(text.find('=', random() % text.size()), text.size() - 1) + 1;
      text.replace(at, random() % 3, pieces[random() % std::size(pieces)]);
    }
    return random() % 4 ? text : text.substr(0, random() % text.size());
  };
  int imported = 0;
  for (int round = 0; round < 150; ++round) {
    WriteFileSafely(printer.Root() / "in.drs", damaged(whole));
    WriteFileSafely(DriverFolder() / "Card.MMF", damaged("[CARD]\nFontIndex=1\n[FONT0]\nName=A\n"));
    const auto data = CreateUiContext(printer.Handle(), nullptr, false);
    ASSERT_TRUE(data);
    std::ranges::copy("Card", data->DevMode.Private.CardImages[0]);
    try {
      ImportDriverSettings(*data, printer.Root() / "in.drs");
      ExportDriverSettings(*data, printer.Root() / "out.drs");
      ++imported;
    } catch (const std::runtime_error&) {
    }
    if (round % 10 != 0) continue;
    printer.DevMode = StorePageData(*data);
    printer.DocumentSheet([](WindowDriver& sheet) {
      for (const int page : {kStocksPage, kBarcodeFontsPage, 145}) sheet.TurnTo(page);
    });
  }
  EXPECT_GT(imported, 50);
  EXPECT_TRUE(std::filesystem::is_empty(outside.Path()));
}

}  // namespace thermui::testing
