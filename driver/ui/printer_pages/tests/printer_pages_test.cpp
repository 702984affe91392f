#include "base/safe_file.h"
#include "driver/setup/install_driver.h"
#include "driver/ui/printer/printer_values.h"
#include "driver/ui/printer_pages/about_page.h"
#include "driver/ui/testing/test_printer.h"

namespace thermui::testing {

TEST(PrinterSettingsPage, StoresTheSwitchesAndRemembersTheZeroCount) {
  TestPrinter printer({.Changes = {{"ConstParams", "NumZeros", "3"}}});
  const auto stored = [&](const char* name) { return ReadPrinterSwitch(printer.Handle(), name); };
  printer.DeviceSheet([](WindowDriver& sheet) {
    EXPECT_EQ(sheet.Text(116), "3");
    for (const int choice : {104, 108, 120}) sheet.Click(choice);
    sheet.Type(116, "5000");
    sheet.Click(114);
  });
  EXPECT_EQ(stored("UseVectorFonts"), 1);
  EXPECT_EQ(stored("SubstituteLines"), 0);
  EXPECT_EQ(stored("SpoolMode"), -1);
  EXPECT_EQ(stored("ForceDriverSettings"), 1);
  EXPECT_EQ(stored("NumZeros"), -2048);
  EXPECT_EQ(stored("PageWidth"), 1040);
  printer.DeviceSheet([](WindowDriver& sheet) {
    EXPECT_TRUE(sheet.IsChecked(104) && sheet.IsChecked(108) && sheet.IsChecked(114));
    EXPECT_FALSE(sheet.IsEnabled(116));
    sheet.Click(115);
  });
  EXPECT_EQ(stored("NumZeros"), 2048);
}

TEST(LanguagePage, SetsTheLanguageOfTheNextSheetUnlessADevModeNamesItsOwn) {
  TestPrinter printer;
  printer.DeviceSheet([](WindowDriver& sheet) {
    sheet.TurnTo(kLanguagePage);
    sheet.TurnTo(kStocksPage);
    sheet.TurnTo(kLanguagePage);
    sheet.Choose(100, "German");
  });
  EXPECT_EQ(base::ReadWholeFile(DriverFolder() / "EPLANG.DAT"), std::string("\1\0\4\0", 4));
  printer.DocumentSheet(
      [](WindowDriver& sheet) { EXPECT_EQ(sheet.Text(134), "Benutzerdefiniert"); });
  printer.DevMode.Private.LanguageIndex = 16;  // Greek, which has no catalogue
  printer.DocumentSheet([](WindowDriver& sheet) { EXPECT_EQ(sheet.Text(134), "User defined"); });
}

TEST(LanguagePage, UntilItIsUsedTheSheetsSpeakTheProgramsLanguage) {
  TestPrinter printer;
  setenv("LANGUAGE", "de_DE", 1);
  printer.DocumentSheet(
      [](WindowDriver& sheet) { EXPECT_EQ(sheet.Text(134), "Benutzerdefiniert"); });
  unsetenv("LANGUAGE");
}

TEST(AboutPage, TellsVersionAndModel) {
  TestPrinter().DeviceSheet([](WindowDriver& sheet) {
    sheet.TurnTo(300);
    EXPECT_EQ(sheet.Text(101), "Version 5.1.16 (Build 6560)");
    EXPECT_EQ(sheet.Text(103), "Driver for ORV T104/203 printer");
    EXPECT_FALSE(sheet.IsShown(108));
  });
}

TEST(AboutPage, ALinkIsOnlyEverAWebOrMailAddress) {
  EXPECT_EQ(LinkAddress("HTTPS://example.org/a"), u"HTTPS://example.org/a");
  EXPECT_EQ(LinkAddress("www.example.org"), u"https://www.example.org");
  EXPECT_EQ(LinkAddress("help@example.org"), u"mailto:help@example.org");
  for (const char* link :
       {"", "/bin/sh", "file:///etc/passwd", "setup.desktop", "smb://a@b/c", "../a@b"})
    EXPECT_FALSE(LinkAddress(link)) << link;
}

}  // namespace thermui::testing
