// Tests the pages of the shipped families and the windows that open from them.
#include <gmock/gmock.h>

#include <QColorDialog>
#include <QTest>

#include "base/safe_file.h"
#include "driver/resources/interface/setup_controls.h"
#include "driver/setup/install_driver.h"
#include "driver/ui/setup_bindings/binding_tables.h"
#include "driver/ui/testing/test_printer.h"

namespace thermui::testing {
namespace {

using namespace setup_page;

void ExpectAllBoundControls(const WindowDriver& window, int templateNumber) {
  const SetupBindings bindings = BindingsOf(templateNumber);
  const auto expect = [&](int control) { EXPECT_TRUE(window.Has(control)) << control; };
  for (const auto& row : bindings.Lengths) EXPECT_EQ(window.Text(row.UnitLabel), "mm");
  for (const auto& row : bindings.Lengths) expect(row.Control);
  for (const auto& row : bindings.Ints) expect(row.Control);
  for (const auto& row : bindings.Buttons) expect(row.Control);
  for (const auto& row : bindings.Lists) expect(row.Control);
  window.Photograph(QString::number(templateNumber));
}

// A control that is missing in a template would store 0 each time its window is closed.
TEST(AdvancedSetup, ShippedTemplatesHaveEveryBoundControl) {
  for (const int family : {kIndustrial, kCompact, kMobile, 228, 523}) {
    SCOPED_TRACE(family);
    TestPrinter printer(Family(family, {Can("GDIColors", 3)}));
    printer.DocumentSheet([&](WindowDriver& sheet) {
      sheet.TurnTo(family);
      ExpectAllBoundControls(sheet, family);
      const auto check = [&](int button, int number) {
        sheet.Click(button,
                    {[=](WindowDriver& dialog) { ExpectAllBoundControls(dialog, number); }});
      };
      EXPECT_EQ(sheet.IsShown(kOptionsButton), family == kIndustrial || family == kCompact);
      if (sheet.IsShown(kOptionsButton)) check(kOptionsButton, family + 50);
      if (family == kIndustrial) check(kExtraButton, kIndustrialColors);
    });
  }
}

TEST(AdvancedSetup, StoresClampsAndEnablesByItsTables) {
  TestPrinter printer(
      Family(kIndustrial, {Can("UseRibbonSaver", 0), Can("ConstPar7", 1), Can("ConstPar3", 0)}));
  printer.DocumentSheet([&](WindowDriver& sheet) {
    using namespace industrial_page;
    sheet.TurnTo(kIndustrial);
    EXPECT_FALSE(sheet.IsEnabled(kRibbonSaver));
    EXPECT_FALSE(sheet.IsShown(kExtraButton));
    sheet.Click(kContinuous);
    EXPECT_FALSE(sheet.IsEnabled(kGapHeight));
    sheet.Click(kLowerMarker);
    sheet.Type(kGapHeight, "2.5");
    EXPECT_FALSE(sheet.IsEnabled(kPerforateAfterOffset));
    sheet.Click(kPerforateAfter);
    sheet.Type(kPerforateAfterOffset, "-20");
    EXPECT_EQ(sheet.Text(kPerforateAfterOffset), "-9.90");
    sheet.Type(kPerforationDepth, "11");
    EXPECT_EQ(sheet.Text(kPerforationDepth), "10");
    sheet.Click(kOptionsButton, {[](WindowDriver& options) {
                  options.Click(industrial_options::kPeelOffMode);
                  options.Type(industrial_options::kPeelOffLength, "1.2");
                  options.Click(kOk);
                }});
  });
  for (const auto& [param, value] : {std::pair{"SensorType"_param, 3},
                                     {"PaperOut"_param, 25},
                                     {"Switch5"_param, 1},
                                     {"Unit2"_param, -99},
                                     {"Switch4"_param, 10},
                                     {"Switch1"_param, 2},
                                     {"PeelOff"_param, 12}})
    EXPECT_EQ(printer.Param(param), value) << param;
}

TEST(AdvancedSetup, BoundsSomeLengthsInDots) {
  TestPrinter printer(Family(523));
  printer.DocumentSheet([&](WindowDriver& sheet) {
    sheet.TurnTo(523);
    sheet.Type(124, "-99");
    sheet.Type(125, "999");
    sheet.Choose(126, "Lower marker");
  });
  EXPECT_EQ(printer.Param("Unit2"_param), -374);  // 300 dots at 203 dpi
  EXPECT_EQ(printer.Param("Unit1"_param), 1251);
  EXPECT_EQ(printer.Param("SensorType"_param), 2);
}

TEST(AdvancedSetup, TheCutterGroupShowsAndStoresItsMode) {
  struct Case {
    int Family, Cutter, BatchCut;
    int Checked, Click;
    std::array<int, 4> Stored;  // Cutter, BatchCut, AdvancedCut, CutterUsed
  };
  for (const Case& c : {Case{kIndustrial, 0, 1, kBatch, 0, {0, 1, 0, 1}},
                        Case{kIndustrial, 5, 0, kEvery, 0, {5, 0, 0, 1}},
                        Case{kIndustrial, 5, 0, kEvery, kNever, {0, 0, 0, 0}},
                        Case{kIndustrial, 5, 0, kEvery, kBatch, {0, 1, 0, 1}},
                        Case{kCompact, 0, 1, kAdvanced, 0, {0, 0, 1, 0}},
                        Case{kCompact, 0, 1, kAdvanced, kEvery, {1, 0, 0, 1}},
                        Case{kMobile, 0, 0, kNever, kEvery, {1, 0, 0, 1}}}) {
    SCOPED_TRACE(::testing::Message() << c.Family << ' ' << c.Checked << ' ' << c.Click);
    TestPrinter printer(Family(c.Family, {Can("CutEnabled", 2), Can("CutValue", 999)}));
    printer.SetParam("Cutter"_param, c.Cutter);
    printer.SetParam("BatchCut"_param, c.BatchCut);
    printer.DocumentSheet([&](WindowDriver& sheet) {
      sheet.TurnTo(c.Family);
      for (const int radio : {kEvery, kNever, kAdvanced})
        EXPECT_EQ(sheet.IsChecked(radio), radio == c.Checked);
      if (c.Click) sheet.Click(c.Click);
      EXPECT_EQ(sheet.IsEnabled(kCount), sheet.IsChecked(kEvery));
    });
    EXPECT_EQ((std::array{printer.Param("Cutter"_param), printer.Param("BatchCut"_param),
                          printer.Param("AdvancedCut"_param), printer.Param("CutterUsed"_param)}),
              c.Stored);
  }
}

TEST(AdvancedSetup, AModelWithoutCutterOffersNoCut) {
  TestPrinter printer({.Model = "ORV H80/203"});
  printer.SetParam("Switch5"_param, 1);
  printer.DocumentSheet([](WindowDriver& sheet) {
    sheet.TurnTo(kMobile);
    EXPECT_TRUE(sheet.IsChecked(kNever));
    EXPECT_FALSE(sheet.IsChecked(kEvery) || sheet.IsEnabled(kEvery));
  });
}

TEST(AdvancedSetup, ArrowKeysChooseAmongTheEnabledRadioButtons) {
  TestPrinter printer;
  printer.DocumentSheet([](WindowDriver& sheet) {
    sheet.TurnTo(kIndustrial);
    QTest::keyClick(&sheet.Control(kNever), Qt::Key_Up);  // past "advanced", which is disabled
    EXPECT_FALSE(sheet.IsChecked(kNever));
  });
  EXPECT_EQ(printer.Param("Cutter"_param), 1);
}

TEST(AdvancedSetup, ARibbonTakesTheChosenColour) {
  TestPrinter printer(Family(kIndustrial, {Can("GDIColors", 3)}));
  const Script chooseOrange = [](WindowDriver& window) {
    auto& dialog = dynamic_cast<QColorDialog&>(window.Widget());
    dialog.setCurrentColor(QColor(255, 128, 0));
    dialog.accept();
  };
  printer.DocumentSheet([&](WindowDriver& sheet) {
    sheet.TurnTo(kIndustrial);
    sheet.Click(kExtraButton, {[&](WindowDriver& colors) {
                  colors.Click(industrial_colors::kRibbonTwo, {chooseOrange});
                }});
  });
  EXPECT_EQ(printer.Param("TCSel1"_param), 0x0080FF);
}

TEST(AdvancedSetup, TheSetUpProgramGetsTheModelAsOneArgument) {
  TestPrinter printer(Family(kIndustrial, {Can("ConstPar1", 1)}));
  const std::filesystem::path program = DriverFolder() / "ORVSETUP.EXE";
  base::WriteFileSafely(program, "#!/bin/sh\necho \"$#:$1\" > part && mv part started\n");
  std::filesystem::permissions(program, std::filesystem::perms::owner_all);
  printer.DocumentSheet([&](WindowDriver& sheet) {
    sheet.TurnTo(kIndustrial);
    sheet.Click(industrial_page::kPrinterSettings);
  });
  ASSERT_TRUE(QTest::qWaitFor([] { return exists(DriverFolder() / "started"); }, 20000));
  EXPECT_EQ(base::ReadWholeFile(DriverFolder() / "started"), "1:ORV T104/203\n");
}

}  // namespace
}  // namespace thermui::testing
