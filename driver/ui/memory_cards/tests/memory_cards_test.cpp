#include <gmock/gmock.h>

#include <QTest>

#include "base/safe_file.h"
#include "driver/setup/install_driver.h"
#include "driver/ui/testing/test_printer.h"
#include "platform/files.h"

namespace thermui::testing {
namespace {

namespace fs = std::filesystem;

constexpr char kImage[] =
    "[CARD]\r\nCARDSIZE=204800\r\nDESCRIPTION=Logos\r\n"
    "[FONT0]\r\nDownloaded=1\r\nDownloadId=7\r\nName=Sans 12\r\nVectorFont=1\r\n"
    "[GRAPHIC0]\r\nDownloaded=0\r\nName=C:\\Art\\logo.pcx\r\nWidth=40\r\nHeight=30\r\n";

// Slot A is for production; B takes cards, expansions and overlays; C only overlays.
PrinterSetup WithSlots() {
  return {.Changes = {{"MemoryCards", "MCSlot2", "\"Slot B\",100,22"},
                      {"MemoryCards", "MCSlot3", "\"Slot C\",100,16"}}};
}

void OnPage(TestPrinter& printer, const Script& use) {
  printer.DocumentSheet([&](WindowDriver& sheet) {
    sheet.TurnTo(107);
    use(sheet);
  });
}

TEST(PrinterMemory, StoresSlotsAndWarnsOfConflicts) {
  TestPrinter printer(WithSlots());
  const fs::path downloads =
      platform::GetKnownFolder(platform::KnownFolder::CommonAppData) / "Font Downloader";
  fs::create_directories(downloads);
  base::WriteFileSafely(DriverFolder() / "LABELS.MMF", kImage);
  base::WriteFileSafely(downloads / "LABELS.MMF", "[CARD]\r\nCARDSIZE=51200\r\n");
  OnPage(printer, [](WindowDriver& page) {
    page.Type(240, "99999");
    page.Choose(212, "Overlay");
    EXPECT_FALSE(page.IsShown(242));
    Drive([&] { page.Choose(211, "Expanded Memory"); },
          {ExpectMessage("Overlays can not be used")});
    page.Choose(211, "Memory Card");
    Drive([&] { page.Choose(221, "LABELS(0)"); }, {ExpectMessage("too big")});
    page.Choose(221, "LABELS(1)");
    EXPECT_EQ(page.Text(241), "50");
    page.Photograph("107");
  });
  EXPECT_EQ(printer.Param("MCSlotSize1"_param), 8192);
  EXPECT_EQ(printer.Param("MCSlotType2"_param), 2);
  EXPECT_EQ(printer.Param("MCSlotType3"_param), 16);
  EXPECT_STREQ(printer.DevMode.Private.CardImages[1], "LABELS(1)");
}

TEST(PrinterMemory, AsksOnceBeforeItGivesUpTheProductionSlot) {
  TestPrinter printer;
  OnPage(printer, [](WindowDriver& page) {
    page.Choose(210, "Not used");
    page.Click(kOk, {ExpectMessage("Production card not defined", "No")});
  });
  EXPECT_EQ(printer.Param("MCSlotType1"_param), 8);
}

TEST(CardOrganizer, InstallsShowsUpdatesAndRemovesACard) {
  TestPrinter printer(WithSlots());
  const fs::path source = printer.Root() / "LOGOS.DAT", image = DriverFolder() / "LOGOS.MMF";
  base::WriteFileSafely(source, kImage);
  const Script details = [](WindowDriver& window) {
    EXPECT_EQ(window.Text(112), "200 KB");
    EXPECT_EQ(window.Text(107), "Yes, ID = 7");
    EXPECT_EQ(window.Items(102), QStringList{"logo.pcx"});
    EXPECT_EQ(window.Text(110), "40 dots");
    window.Photograph("112");
  };
  OnPage(printer, [&](WindowDriver& page) {
    page.Click(200, {[&](WindowDriver& organizer) {
                 organizer.Click(107, {ChooseFile(source)});
                 EXPECT_EQ(organizer.Text(110).toStdString(), source);
                 organizer.Click(112, {details});
                 fs::last_write_time(image, fs::last_write_time(source) - std::chrono::hours(1));
                 organizer.Click(107, {ChooseFile(source), ExpectMessage("already exists", "No")});
               }});
    page.Choose(211, "Memory Card");
    Drive([&] { page.Choose(221, "LOGOS"); }, {ExpectMessage("too big")});
    page.Click(
        200, {[&](WindowDriver& organizer) {
          organizer.Choose(105, "LOGOS");
          EXPECT_EQ(organizer.Text(104), "Card source newer than card");
          organizer.Photograph("111");
          organizer.Click(111);
          EXPECT_EQ(organizer.Text(104), "OK");
          organizer.Click(108, {ExpectMessage("sure", "Yes"), ExpectMessage("assigned", "No")});
          EXPECT_TRUE(exists(image));
          organizer.Click(108, {ExpectMessage("sure", "Yes"), ExpectMessage("assigned", "Yes")});
        }});
  });
  EXPECT_FALSE(exists(image));
  EXPECT_STREQ(printer.DevMode.Private.CardImages[1], "");
}

TEST(CardOrganizer, ShowsDamagedImages) {
  TestPrinter printer(WithSlots());
  const std::string whole = kImage;
  const std::vector<std::string> images = {
      "", whole.substr(0, whole.size() / 2), std::string(5 << 20, '['),
      "[CARD]\nORGNAME=/dev/"
      "zero\nCARDSIZE=-1\n[FONT0]\nDownloaded=1\nHeight=-2147483648\nAveWidth=2147483647"};
  for (size_t i = 0; i < images.size(); ++i)
    base::WriteFileSafely(DriverFolder() / (std::to_string(i) + ".MMF"), images[i]);
  OnPage(printer, [&](WindowDriver& page) {
    page.Click(200, {[&](WindowDriver& organizer) {
                 for (int i = 0; i < std::ssize(images); ++i) {
                   organizer.Choose(105, i);
                   organizer.Click(112, {[](WindowDriver& details) {
                                     EXPECT_LT(details.Widget().height(), 1000);
                                   }});
                 }
               }});
  });
}

TEST(FontDownloader, ItsCardsAreConnectedWhenItEnds) {
  PrinterSetup setup = WithSlots();
  setup.Defines[107] = "326";
  TestPrinter printer(setup);
  base::WriteFileSafely(DriverFolder() / "Bixolon.ini",
                        "[FONTDOWNLOADER]\r\nFontDownloaderFile=load\r\n");
  base::WriteFileSafely(DriverFolder() / "load",
                        "#!/bin/sh\necho [CARD] > \"$1.MMF\"\n"
                        "printf '[Memory Card]\\nFilename0=../%s\\n' \"$1\" > \"$3\"\n");
  fs::permissions(DriverFolder() / "load", fs::perms::owner_all);
  OnPage(printer, [](WindowDriver& page) {
    page.Click(202);
    EXPECT_TRUE(QTest::qWaitFor([&] { return page.Text(221) == "Labels"; }, 20000));
  });
  EXPECT_EQ(printer.Param("MCSlotType2"_param), 2);
  EXPECT_STREQ(printer.DevMode.Private.CardImages[1], "Labels");
  EXPECT_FALSE(exists(DriverFolder() / "ORVT104203.ini"));
}

}  // namespace
}  // namespace thermui::testing
