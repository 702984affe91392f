// The pages of families that we do not ship, as plain lists of controls.
#include <gmock/gmock.h>

#include <QTest>

#include "base/safe_file.h"
#include "base/text.h"
#include "driver/setup/install_driver.h"
#include "driver/ui/testing/test_printer.h"
#include "platform/registry.h"

namespace thermui::testing {
namespace {

using Values = std::vector<std::pair<const char*, int>>;

struct Case {
  const char* Name;
  int Family;
  Values Capabilities;
  Values Settings;
  std::vector<std::string> Controls;
  std::vector<int> Clicks;
  std::string State;  // after the clicks
  Values Stored = {};
};

// Such as "checked 302; disabled 304 312; hidden".
std::string StateOf(const WindowDriver& page) {
  std::string checked = "checked", disabled = "; disabled", hidden = "; hidden";
  for (int control = 100; control < 1300; ++control) {
    if (!page.Has(control)) continue;
    const std::string number = ' ' + std::to_string(control);
    if (page.IsChecked(control)) checked += number;
    if (!page.IsEnabled(control)) disabled += number;
    if (!page.IsShown(control)) hidden += number;
  }
  return checked + disabled + hidden;
}

std::vector<Case> Cases() {
  const Values simple = {{"CutEnabled", 1}, {"CutValue", 99}};
  const std::vector<std::string> batch = {"radios 301 302 303 312", "edit 304"};
  const auto with = [](std::vector<std::string> controls, const char* more) {
    controls.push_back(more);
    return controls;
  };
  // clang-format off
  return {
      {"CountIsKept", 201, simple, {{"Cutter", 3}}, {"radios 101 302 312", "edit 304"}, {},
       "checked 302; disabled 312; hidden", {{"Cutter", 3}, {"CutterUsed", 1}}},
      {"AnotherModeEndsCutting", 201, simple, {{"Cutter", 3}, {"PrintMode", 3}},
       {"radios 101 302 312", "edit 304"}, {101},
       "checked 101; disabled 312; hidden", {{"Cutter", 0}, {"PrintMode", 0}, {"CutterUsed", 0}}},
      {"AdvancedCutIsKept", 218, simple, {{"Cutter", 2}, {"AdvancedCut", 1}},
       {"radios 126 131 302 303 312", "edit 304"}, {},
       "checked 312; disabled 304 312; hidden", {{"Cutter", 0}, {"AdvancedCut", 1}}},
      {"AdvancedCutIsGivenUp", 218, simple, {{"AdvancedCut", 1}},
       {"radios 126 131", "radios 302 303 312", "edit 304"}, {126},
       "checked 126; disabled 304 312; hidden", {{"Cutter", 0}, {"AdvancedCut", 0}}},
      {"NoCutIsTheFirstMode", 224, simple, {}, {"radios 108 109 302 312", "label 1280"}, {},
       "checked 108; disabled 312; hidden 1280"},
      {"EveryBeginsWithOne", 243, simple, {}, {"radios 302 303 312", "edit 304"}, {302},
       "checked 302; disabled 312; hidden", {{"Cutter", 1}}},
      {"CutterIsOnlyOnOrOff", 200, {{"CutEnabled", 1}, {"CutValue", 1}}, {{"AdvancedCut", 1}},
       {"check 304", "radios 312"}, {304},
       "checked 304; disabled 312; hidden", {{"Cutter", 1}, {"AdvancedCut", 0}}},
      {"CountIsThePrintMode", 203, {}, {{"PrintMode", 0}}, batch, {302},
       "checked 302; disabled 312; hidden", {{"PrintMode", 1}}},
      {"PrinterDecidesTheCut", 200, {}, {{"Switch20", 1}}, with(batch, "button 181"), {},
       "checked 303; disabled 301 302 303 304 312; hidden 181"},
      {"CutIsTakenBack", 200, {}, {{"Cutter", 2}}, with(batch, "check 316"), {316, 316},
       "checked 302; disabled 312; hidden", {{"Cutter", 2}}},
      {"CuttingFixesTheMode", 204, {}, {{"BatchCut", 1}}, with(batch, "radios 110 111"), {},
       "checked 110 301; disabled 111 304 312; hidden"},
      {"PrinterKeepsItsSpeed", 508, {}, {}, {"check 316"}, {316},
       "checked 316; disabled; hidden", {{"Switch6", 1}}},
      {"SizeListIsInUse", 200, {{"TCSupport", 1}}, {{"TCSel0", 5}},
       {"radios 144 147 148", "button 149"}, {},
       "checked 147; disabled 144 147 148; hidden"},
      {"MarkNeedsALength", 236, {}, {{"PrintMode", 0}}, {"radios 107 152 153", "edit 150"}, {107, 152},
       "checked 152; disabled 150; hidden"},
      {"NegativeSwitchHides", 510, {}, {{"Switch4", -1}}, {"edit 115 117"}, {},
       "checked; disabled; hidden 115"},
  };
  // clang-format on
}

class FamilyPage : public ::testing::TestWithParam<Case> {};

TEST_P(FamilyPage, ShowsAndStores) {
  const Case& c = GetParam();
  std::vector<ModelValue> model;
  for (const auto& [name, value] : c.Capabilities) model.push_back(Can(name, value));
  TestPrinter printer(Family(c.Family, model));
  for (const auto& [name, value] : c.Settings) printer.SetParam(GetParamIdByName(name), value);
  AddPlainTemplate(c.Family, c.Controls);
  printer.DocumentSheet([&](WindowDriver& sheet) {
    sheet.TurnTo(c.Family);
    for (const int control : c.Clicks) sheet.Click(control);
    EXPECT_EQ(StateOf(sheet), c.State);
  });
  for (const auto& [name, value] : c.Stored)
    EXPECT_EQ(printer.Param(GetParamIdByName(name)), value) << name;
}

INSTANTIATE_TEST_SUITE_P(Families, FamilyPage, ::testing::ValuesIn(Cases()),
                         [](const auto& info) { return info.param.Name; });

TEST(Applicator, ItsListsEnableTheirGroupsAndAreStored) {
  AddPlainTemplate(246, {"button 169 198"});
  AddPlainTemplate(396, {"dropdown 180 181 182 183 184"});
  AddPlainTemplate(446, {"dropdown 205 206", "edit 203"});
  TestPrinter printer(Family(246, {Can("ConstPar5", 1), Can("ConstPar6", 1)}));
  const Script applicator = [](WindowDriver& window) {
    EXPECT_FALSE(window.IsEnabled(181));
    window.Choose(180, "Blow on");
    window.Choose(181, "Apply-Print");
    window.Click(kOk);
  };
  const Script feed = [](WindowDriver& window) {
    window.Choose(205, "Continuous");
    EXPECT_FALSE(window.IsEnabled(203));
    window.Choose(206, "External I/O dynamic");
    window.Click(kOk);
  };
  printer.DocumentSheet([&](WindowDriver& sheet) {
    sheet.TurnTo(246);
    sheet.Click(169, {applicator});
    sheet.Click(198, {feed});
    sheet.Click(198,
                {[](WindowDriver& again) { EXPECT_EQ(again.Text(206), "External I/O dynamic"); }});
  });
  EXPECT_EQ(printer.Param(406), 2);
  EXPECT_EQ(printer.Param(407), 1);
}

TEST(PrinterChecks, AreStoredAndShownOnThePage) {
  AddPlainTemplate(220, {"button 314", "check 115 116"});
  AddPlainTemplate(370, {"check 144 145", "radios 146 147", "radios 148 149", "edit 152"});
  TestPrinter printer(Family(220, {Can("UseRibbonSaver", 5)}));
  printer.SetParam("Switch9"_param, 1);
  printer.SetParam("DualBuffer"_param, 0);
  const Script check = [](WindowDriver& window) {
    EXPECT_EQ(StateOf(window), "checked 146 149; disabled 146 147; hidden");
    window.Click(145);
    window.Click(147);
    window.Type(152, "-12x");
    window.Click(kOk);
  };
  printer.DocumentSheet([&](WindowDriver& sheet) {
    sheet.TurnTo(220);
    sheet.Click(314, {check});
    EXPECT_EQ(StateOf(sheet), "checked 116; disabled; hidden");
  });
  for (const int on : {"DualBuffer"_param, "Switch8"_param, "Switch9"_param})
    EXPECT_EQ(printer.Param(on), 1) << on;
  EXPECT_EQ(printer.Param("Switch11"_param), -12);
}

TEST(PrinterUtility, IsInstalledFirstAndThenItsNewestVersionRuns) {
  AddPlainTemplate(239, {"button 317"});
  TestPrinter printer(Family(239, {Can("ConstPar3", 1)}));
  const auto put = [](const std::filesystem::path& folder, const char* name) {
    create_directories(folder);
    base::WriteFileSafely(folder / name, "#!/bin/sh\necho >> started\n");
    permissions(folder / name, std::filesystem::perms::owner_all);
  };
  const auto install = [&](const std::string& version) {
    put(printer.Root() / version, "UTILITY.EXE");
    platform::WriteRegistry(
        platform::kCurrentUser +
            base::ToUtf16("Software\\ORV\\Printer Utilities" + version + "\\Path"),
        u"MAINPATH", platform::RegistryValue::Text((printer.Root() / version).u16string()));
  };
  put(DriverFolder(), "UTILSETUP.EXE");
  printer.DocumentSheet([&](WindowDriver& sheet) {
    sheet.TurnTo(239);
    sheet.Click(317);
    EXPECT_TRUE(exists(DriverFolder() / "started"));
    install("2");
    install("1");
    sheet.Click(317);
  });
  EXPECT_TRUE(QTest::qWaitFor([&] { return exists(printer.Root() / "2/started"); }, 20000));
  EXPECT_EQ(base::ReadWholeFile(DriverFolder() / "started"), "\n");
}

}  // namespace
}  // namespace thermui::testing
