#include "driver/ui/testing/test_printer.h"

namespace thermui::testing {

TEST(DitheringPage, StoresTheChoiceOnlyWithOk) {
  TestPrinter printer;
  printer.SetParam("DitherType"_param, 3);
  const auto choose = [&](int radio, int button) {
    return printer.DocumentSheet([&](WindowDriver& sheet) {
      sheet.TurnTo(132);
      EXPECT_TRUE(sheet.IsChecked(104));
      sheet.Click(radio);
      EXPECT_FALSE(sheet.IsChecked(104));
      sheet.Click(button);
    });
  };
  EXPECT_EQ(choose(101, kCancel), kCancel);
  EXPECT_EQ(choose(102, kOk), kOk);
  EXPECT_EQ(printer.Param("DitherType"_param), 1);
  EXPECT_TRUE(CheckDevModeChecksum(printer.DevMode.Public));
}

}  // namespace thermui::testing
