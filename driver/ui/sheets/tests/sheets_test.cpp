#include <QTextBrowser>
#include <thread>

#include "base/ascii.h"
#include "base/text.h"
#include "driver/modeldb/loading/load_model.h"
#include "driver/resources/templates/template.h"
#include "driver/resources/texts/message_catalogue.h"
#include "driver/resources/texts/strings.h"
#include "driver/ui/frame/controls.h"
#include "driver/ui/frame/help_topics.h"
#include "driver/ui/printer/printer_values.h"
#include "driver/ui/testing/test_printer.h"
#include "platform/driver_ui.h"

namespace thermui::testing {
namespace {

using namespace platform;

constexpr int kGerman = 5;

DriverDevMode Merged(const TestPrinter& printer, const DEVMODEW& input) {
  DriverDevMode result{};
  EXPECT_EQ(DocumentPropertiesW(nullptr, printer.Handle(), &result.Public, sizeof result, &input,
                                DM_IN_BUFFER | DM_OUT_BUFFER),
            IDOK);
  return result;
}

void ExpectGerman(const char* text) {
  if (std::ranges::none_of(std::string_view(text), base::IsLetter)) return;
  EXPECT_TRUE(MessageCatalogue::Of(kGerman).Has(text)) << text;
}

void ExpectGerman(const templates::Controls& controls) {
  for (const templates::Control& control : controls) {
    ExpectGerman(control.Text);
    ExpectGerman(control.Children);
  }
}

}  // namespace

TEST(Sheets, HaveThePagesThatModelAndDevModeCallFor) {
  TestPrinter printer(Family(519, {{"MemoryCards", "MCSlot1", ""}}));  // 519 has no template
  const auto expect = [](std::vector<int> pages) {
    return [=](WindowDriver& sheet) { EXPECT_EQ(sheet.Pages(), pages); };
  };
  printer.DocumentSheet(expect({100, 114, 108, 145, 131, 142, 133, 300}));
  printer.DeviceSheet(expect({110, 114, 113, 108, 145, 300}));
  printer.DevMode.Private.TrailerVersion = 1;
  StampDevModeChecksum(printer.DevMode.Public);
  ASSERT_TRUE(SetPrinterW(printer.Handle(), {.pDevMode = &printer.DevMode.Public}));
  printer.DeviceSheet(expect({110, 114, 145, 300}));
}

TEST(Sheets, FailOnAThreadWithoutWindows) {
  TestPrinter printer;
  std::jthread([&] {
    EXPECT_LT(PrinterProperties(nullptr, printer.Handle()), 0);
    EXPECT_EQ(GetLastError(), ERROR_NOT_SUPPORTED);
  }).join();
}

TEST(SilentMerge, TrustsOnlyAnIntactPrivatePartAndWritesNothing) {
  TestPrinter printer;
  printer.SetParam("Darkness"_param, 4);
  printer.SetParam("PageHeight"_param, 700);
  const DriverDevMode damaged = Merged(printer, printer.DevMode.Public);
  EXPECT_EQ(GetDevModeParam(damaged, "Darkness"_param), 0);
  EXPECT_EQ(damaged.Public.dmPaperLength, 700);

  const auto written = std::filesystem::last_write_time(printer.Root() / "registry");
  StampDevModeChecksum(printer.DevMode.Public);
  EXPECT_EQ(GetDevModeParam(Merged(printer, printer.DevMode.Public), "Darkness"_param), 4);
  EXPECT_EQ(std::filesystem::last_write_time(printer.Root() / "registry"), written);
}

TEST(SilentMerge, ForcedDriverSettingsWinOnceOverADocuments) {
  TestPrinter printer;
  PrinterDataChange change;
  change.SetSwitch("ForceDriverSettings", 1);
  change.Store(printer.Handle());
  printer.DevMode.Public.dmPaperLength = 700;
  DriverDevMode forced = Merged(printer, printer.DevMode.Public);
  EXPECT_EQ(forced.Public.dmPaperLength, 500);
  forced.Public.dmPaperLength = 700;
  EXPECT_EQ(Merged(printer, forced.Public).Public.dmPaperLength, 700);
}

TEST(Resources, EveryTextHasItsGerman) {
  for (const ResourceString& string : ResourceStrings()) ExpectGerman(string.Text);
  for (const auto& [number, window] : templates::Templates()) {
    if (std::string_view(window.Caption) == "Plain") continue;  // registered by another test
    ExpectGerman(window.Caption);
    ExpectGerman(window.Content);
  }
}

TEST(Resources, WhatTheModelsNameHasItsGerman) {
  for (const char* name : {"ORV T104/203", "ORV K104/203", "ORV H80/203"}) {
    const auto model = TestPrinter({.Model = name}).Model();
    for (const auto& slot : model->MemoryCards) ExpectGerman(slot.Name);
    for (const auto& page : model->CodePages) ExpectGerman(page.Name);
    for (const std::u16string& item :
         SplitFields(base::ToUtf16(GetEscapeTemplate(model.get(), 44))))
      ExpectGerman(base::ToUtf8(item).c_str());
  }
}

TEST(Resources, EveryPageOpensInBothLanguagesAndHasItsHelp) {
  TestPrinter printer;
  for (int number = 0; number < 600; ++number) {
    EXPECT_TRUE(std::filesystem::exists(HelpTopicPath(number))) << number;
    const UiLanguage german(kGerman);
    EXPECT_NE(HelpTopicPath(number).native().find("de_DE"), std::string::npos) << number;
  }
  for (const QString language : {"English", "German"}) {
    const auto photograph = [&](int number) -> Script {
      return [=](WindowDriver& window) { window.Photograph(language + QString::number(number)); };
    };
    const Script visit = [&](WindowDriver& sheet) {
      for (const int page : sheet.Pages()) {
        sheet.TurnTo(page);
        photograph(page)(sheet);
        if (page == 114 || page == 108 || page == 145) sheet.Click(101, {photograph(page + 1)});
      }
      sheet.Click(kHelp);
      EXPECT_EQ(sheet.Widget().findChild<QTextBrowser*>()->documentTitle(),
                language == "German" ? "Einführung" : "Introduction");
    };
    printer.DeviceSheet([&](WindowDriver& sheet) {
      sheet.TurnTo(kLanguagePage);
      sheet.Choose(100, language);
    });
    printer.DeviceSheet(visit);
    printer.DocumentSheet(visit);
  }
}

}  // namespace thermui::testing
