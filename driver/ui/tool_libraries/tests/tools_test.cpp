#include "base/safe_file.h"
#include "driver/setup/install_driver.h"
#include "driver/ui/testing/test_printer.h"

namespace thermui::testing {

TEST(ToolsPage, RunsTheFunctionsOfTheLibrariesThatStart) {
  TestPrinter printer({.Changes = {{"ToolInfo", "Tool0", "Missing"},
                                   {"ToolInfo", "Tool1", "Sample"},
                                   {"ToolInfo", "Param1", "fail"},
                                   {"ToolInfo", "Tool2", "Sample"}},
                       .Defines = {{107, "323"}}});
  std::filesystem::create_symlink(
      std::filesystem::read_symlink("/proc/self/exe").parent_path() / "libsampleTool.so",
      DriverFolder() / "Samplex64.dll");
  printer.DocumentSheet([](WindowDriver& sheet) {
    Drive([&] { sheet.TurnTo(117); },
          {ExpectMessage("Loading Dll failed !!"), ExpectMessage("LibData.Init failed !!")});
    EXPECT_EQ(sheet.Items(112), (QStringList{"Actions", "Files"}));
    EXPECT_EQ(sheet.Items(113), (QStringList{"Feed", "Reset"}));
    EXPECT_EQ(sheet.Text(115), "About Feed");
    EXPECT_FALSE(sheet.IsShown(116));
    sheet.Click(117);
    sheet.Choose(113, "Reset");
    sheet.Click(117, {ExpectMessage("Fault 7")});
    sheet.TurnTo(kOptionsPage);
    sheet.TurnTo(117);
    sheet.Choose(112, "Files");
    sheet.Click(118, {ChooseFile("/etc/passwd")});
    sheet.Photograph("117");
    sheet.Click(117);
  });
  EXPECT_EQ(base::ReadWholeFile(printer.Root() / "calls"),
            "Init 1033 Labels;Feed alone;Upload/etc/passwd;Cleanup;");
}

}  // namespace thermui::testing
