#include "driver/setup/install_driver.h"
#include "driver/ui/frame/length_fields.h"
#include "driver/ui/stocks/value_lists.h"
#include "driver/ui/testing/test_printer.h"

namespace thermui::testing {

TEST(OptionsPage, OkOnAnUntouchedSheetKeepsTheSettingsOfEveryModel) {
  UseRenderingLibrary(u"thermdrv64");
  const std::vector<std::string> models = ListModelNames();
  ASSERT_EQ(models.size(), 103u);
  for (const std::string& model : models) {
    TestPrinter printer({model});
    printer.SetParam("UnitMM"_param, kInch);
    const DriverDevMode before = printer.DevMode;
    ASSERT_EQ(printer.DocumentSheet([&](WindowDriver& sheet) {
      sheet.TurnTo(before.Private.Family);  // the lengths in Advanced Setup change too
    }),
              kOk);
    for (const int length :
         {"PageWidth"_param, "PageHeight"_param, "LeftMargin"_param, "RightMargin"_param,
          "GapLen"_param, "GapOffset"_param, "PaperOut"_param, "Speed"_param, "Darkness"_param})
      EXPECT_EQ(printer.Param(length), GetDevModeParam(before, length))
          << model << ' ' << GetParamName(length);
  }
}

TEST(OptionsPage, StoresWhatTheUserEnters) {
  TestPrinter printer;
  printer.DocumentSheet([](WindowDriver& sheet) {
    sheet.Type(100, "400001");
    EXPECT_EQ(sheet.Text(100), "40000");
    sheet.Choose(104, "-3");
    sheet.Choose(103, "150");
    sheet.Click(106);
    sheet.Click(120);
    sheet.Type(109, "33.3");
    sheet.Type(108, "500");
    EXPECT_EQ(sheet.Text(108), "115.00");
    EXPECT_EQ(sheet.Text(142), "5.50");
    sheet.Click(139);
    EXPECT_EQ(sheet.Text(109), "1.31");
    EXPECT_EQ(sheet.Text(103), "6");
  });
  const std::pair<int, int32_t> expected[] = {{"Quantity"_param, 40000}, {"Darkness"_param, -3},
                                              {"Speed"_param, 150},      {"Orientation"_param, 3},
                                              {"PageHeight"_param, 333}, {"PageWidth"_param, 1150},
                                              {"RightMargin"_param, 55}, {"UnitMM"_param, kInch}};
  for (const auto& [param, value] : expected)
    EXPECT_EQ(printer.Param(param), value) << GetParamName(param);
}

TEST(OptionsPage, SpeedsFollowTheLengthUnit) {
  const struct {
    const char *Unit, *Limits;
    int32_t Factor;
    LengthUnit Shown;
    std::u16string Texts;
  } cases[] = {
      {"mm/s", "100,125", 0, kMillimetre, u"100 125 mm/s"},
      {"mm/s", "100,125", 1, kCentimetre, u"10 12.5 cm/s"},
      {"mm/s", "100,110", 1, kInch, u"4 4.25 \"/s"},
      {"inch/s", "25,-30005", 10, kInch, u"2.5 Max inch/s"},
      {"inch/s", "2,-30001", 1, kMillimetre, u"50.8 Default mm/s"},
      {"slow|fast", "1,2", 1, kInch, u"slow fast "},
      {"steps", "7", 1, kInch, u"7 steps"},
  };
  for (const auto& row : cases) {
    PrinterModel model;
    model.Strings[1] = row.Limits;
    model.Strings[2] = row.Unit;
    model.Capabilities["SpeedFactor"_param] = row.Factor;
    const SpeedList list = SpeedValues(model, row.Shown);
    std::u16string texts;
    for (const ListValue& value : list.Values) texts += value.Text + u' ';
    EXPECT_EQ(texts + list.UnitText, row.Texts);
  }
}

TEST(OptionsPage, ObeysWhatAFamilyCannotDo) {
  TestPrinter printer(Family(201, {{"ConstParams", "HWRotPage", "4"},
                                   {"ConstParams", "DarknessLimits", "0..30,-30005"},
                                   {"Defaults", "Switch6", "1"},
                                   {"Defaults", "Darkness", "5"}}));
  for (int opening = 0; opening < 2; ++opening)
    printer.DocumentSheet([](WindowDriver& sheet) {
      EXPECT_EQ(sheet.Text(104), "20");  // converted to the new scale only once
      EXPECT_EQ(sheet.Items(104).last(), "Don't Send");
      EXPECT_FALSE(sheet.IsEnabled(104) || sheet.IsEnabled(103) || sheet.IsEnabled(106));
      EXPECT_TRUE(sheet.IsEnabled(120));
    });
}

TEST(InternationalPage, StoresTheCodePages) {
  TestPrinter printer({.Changes = {{"ConstParams", "CPSupport", "2"}}});
  printer.DocumentSheet([](WindowDriver& sheet) {
    sheet.TurnTo(kInternationalPage);
    sheet.Choose(102, "Cyrillic");
    sheet.Choose(101, "Greek");
  });
  EXPECT_EQ(printer.Param("CPDefault"_param), 2);
  EXPECT_EQ(printer.Param("CPSel5"_param), 1);
  EXPECT_EQ(printer.Param("CPSel2"_param), 0);
}

}  // namespace thermui::testing
