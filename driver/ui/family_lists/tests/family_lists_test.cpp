#include "driver/resources/interface/sheet.h"
#include "driver/resources/templates/template.h"
#include "driver/ui/family_lists/media_presets.h"
#include "driver/ui/family_lists/print_modes.h"
#include "driver/ui/family_lists/size_list_dialog.h"
#include "driver/ui/frame/page.h"
#include "driver/ui/sheets/ui_context.h"
#include "driver/ui/testing/test_printer.h"

extern "C" int RunSheet(const thermui::Sheet* sheet);

namespace thermui::testing {
namespace {

constexpr int kPlainWindow = 9000;

class EmptyPage : public Page {
 public:
  explicit EmptyPage(PageData& data) : Page(data, kPlainWindow) {}

 private:
  void Init() override {}
};

void WithWindow(const PrinterSetup& setup, const std::vector<std::string>& controls,
                const std::function<void(Window&, PageData&)>& use) {
  TestPrinter printer(setup);
  StampDevModeChecksum(printer.DevMode.Public);
  const auto data = CreateUiContext(printer.Handle(), &printer.DevMode.Public, false);
  AddPlainTemplate(kPlainWindow, controls);
  const Sheet sheet{.Pages = {{kPlainWindow, [&] { return std::make_unique<EmptyPage>(*data); }}}};
  Drive([&] { RunSheet(&sheet); },
        {[&](WindowDriver&) { use(*data->WindowOf(kPlainWindow), *data); }});
}

MonitorQuery Answering(std::optional<std::string> reply) {
  return [=](std::string_view, size_t, size_t) { return reply; };
}

}  // namespace

TEST(PrintModes, ListsFollowTheDevModeOrThePrinter) {
  WithWindow(Family(217), {"dropdown 152 150", "label 166"}, [](Window& window, PageData& data) {
    data.SetParam("PauseLabel"_param, 2);
    data.SetParam("PrintMode"_param, 4);
    FillModeLists(window, data);
    EXPECT_EQ(window.Text(150), u"Backfeed Disabled");
    ShowPrinterMode(window, data, false, Answering(std::nullopt));
    EXPECT_EQ(window.Text(166), u"Not connected");
    ShowPrinterMode(window, data, true, Answering(std::string(33, 3)));
    EXPECT_EQ(window.Text(152), u"Dispense");
    EXPECT_FALSE(window.IsEnabled(152));
    window.Select(150, 1);
    StoreModeSelection(window, data);
    EXPECT_EQ(data.Param("PrintMode"_param), 8);
  });
}

TEST(PrintModes, ThePrintersSettingsAreTakenOver) {
  WithWindow({}, {"dropdown 116", "edit 319 308 321"}, [](Window& window, PageData& data) {
    std::string reply(33, '\0');
    reply[4] = 2;
    reply[8] = 'C';
    reply.replace(20, 2, "\xFF\x38");
    reply[28] = 8;
    FillListW(window, 116, u"A|B|C", 0);
    ASSERT_TRUE(ReadPrinterSettings(window, data, 20, Answering(reply)));
    EXPECT_EQ(window.Selection(116), 2);
    EXPECT_EQ(data.Param("Unit6"_param), -250);
    EXPECT_EQ(data.Param("Unit4"_param), 10);
    EXPECT_TRUE(window.IsEnabled(308) && !window.IsEnabled(321) && !window.IsEnabled(319));
  });
}

TEST(MediaPresets, ComeFromTheModelsSlots) {
  const PrinterSetup setup = Family(216, {{"ConstParams", "DirectPrintOnly", "1"},
                                          {"Escapes", "String6", "None|Own|Tag||Never"},
                                          {"Escapes", "String7", "0|0|0|0|15| -20"}});
  WithWindow(
      setup, {"radios 113 114", "dropdown 111", "edit 115 116"},
      [](Window& window, PageData& data) {
        FillMediaList(window, data, true);
        EXPECT_EQ(window.ItemCount(111), 3);
        EXPECT_TRUE(window.IsChecked(114) && !window.IsEnabled(113));
        EXPECT_FALSE(
            WindowDriver(static_cast<QWidget*>(window.NativeHandle())->window()).IsShown(115));
        window.Select(111, 2);
        ShowListPresets(window, data);
        EXPECT_EQ(window.Text(115) + window.Text(116), u"1.50-2.00");
      });
}

TEST(SizeList, PacksSizesIntoTheParameters) {
  WithWindow({}, {}, [](Window& window, PageData& data) {
    EXPECT_EQ(ShowSizeListDialog(data, window), kNoTemplate);
    AddPlainTemplate(141, {"list 157", "radios 158 159 160", "edit 161 162", "button 163 164 165"});
    data.SetParam("TCSel1"_param, 1 << 30 | 203 << 15 | 406);
    Drive([&] { ShowSizeListDialog(data, window); }, {[](WindowDriver& dialog) {
            dialog.Choose(157, ": 25.40, 50.80");
            dialog.Click(163);  // it is there already
            dialog.Click(158);
            dialog.Type(161, "10");
            dialog.Click(163);
            dialog.Click(kOk);
          }});
    templates::Templates().erase(141);
    EXPECT_EQ(data.Param("TCSel0"_param), 1 << 30 | 203 << 15 | 406);
    EXPECT_EQ(data.Param("TCSel1"_param), 2 << 30 | 80 << 15 | 406);
    EXPECT_EQ(data.Param("TCSel2"_param), 0);
  });
}

}  // namespace thermui::testing
