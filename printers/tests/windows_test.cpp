// Opens each window of the program, and each of the driver's windows that it leads to, in both
// languages.
#include "printers/printers_window.h"

#include <QAction>
#include <QComboBox>

#include "base/safe_file.h"
#include "driver/resources/interface/setup_controls.h"
#include "driver/setup/install_driver.h"
#include "driver/ui/testing/test_printer.h"
#include "packages/framework/testing/window_review.h"

namespace orv::printers {
namespace {

using namespace thermui;
using namespace thermui::setup_page;
using namespace thermui::testing;
using orv::testing::LookAt;
using orv::testing::LookAtPages;

// A window of the driver, the button in it that opens another, and that one.
constexpr int kOpeners[][3] = {{107, 200, 111},
                               {108, 101, 147},
                               {111, 112, 112},
                               {114, 101, 115},
                               {142, 105, 143},
                               {145, 101, 146},
                               {kIndustrial, kOptionsButton, kIndustrialOptions},
                               {kIndustrial, kExtraButton, kIndustrialColors},
                               {kCompact, kOptionsButton, kCompactOther},
                               {244, kOptionsButton, 294}};
constexpr char kCardImage[] =
    "[CARD]\nCARDSIZE=204800\nDESCRIPTION=Logos\n"
    "[FONT0]\nDownloaded=1\nDownloadId=7\nName=Sans 12\nVectorFont=1\n"
    "[GRAPHIC0]\nDownloaded=0\nName=logo.pcx\nWidth=40\nHeight=30\n";

PrinterSetup WithAllPages() {
  return {.Changes = {Can("GDIColors", 3),
                      Can("CPSupport", 2),
                      Can("PrinterType", 850),
                      Can("ConstPar10", 1),
                      {"MemoryCards", "MCSlot2", "\"Slot B\",100,22"},
                      {"MemoryCards", "MCSlot3", "\"Slot C\",100,16"}},
          .Defines = {{107, "323"}}};
}

class Windows : public ::testing::TestWithParam<const char*> {
 protected:
  Windows() { ApplyAppStyle(TzelAppStyle::Silver); }  // the style also sets the icon theme
  ~Windows() override { UseLanguage("en_US"); }

  void Open(const char* command, const Script& look) {
    Drive([&] { FWindow->findChild<QAction*>(command)->trigger(); }, {look});
  }

  // Checks the pages of the property sheets, or only the page `onlyPage`.
  void LookAtSheets(const QString& name, const PrinterSetup& setup, int onlyPage = 0) {
    const TestPrinter printer(setup);
    base::WriteFileSafely(DriverFolder() / "LOGOS.MMF", kCardImage);
    UseLanguage(GetParam());
    FWindow.emplace();
    const Script look = [=, this](WindowDriver& sheet) {
      for (const int page : sheet.Pages()) {
        if (onlyPage && page != onlyPage) continue;
        sheet.TurnTo(page);
        LookAtWindow(name, page, sheet);
      }
    };
    for (const char* const sheet : {"defaults", "properties"}) Open(sheet, look);
    FWindow.reset();
  }

  void LookAtWindow(const QString& name, int number, WindowDriver& window) {
    const QString picture = name + QString::number(number);
    if (number == 111) window.Choose(105, 0);
    if (number == 142) window.Choose(110, 2);
    if (number == 147) {
      for (const char* const symbology : {"PDF417", "DATAMATRIX", "MAXICODE", "QR", "RSS"}) {
        window.Choose(102, QString(symbology));
        LookAt(picture + symbology, window.Widget());
      }
      window.Choose(102, 0);
    }
    LookAt(picture, window.Widget());
    for (const auto& [owner, button, opened] : kOpeners)
      if (owner == number && window.IsShown(button))
        window.Click(button, {[&](WindowDriver& dialog) { LookAtWindow(name, opened, dialog); }});
  }

  std::optional<TPrintersWindow> FWindow;
};

TEST_P(Windows, OfThisProgramFitASmallScreenAndCutNoText) {
  const TestPrinter printer;
  UseLanguage(GetParam());
  FWindow.emplace().show();
  LookAtPages("window", *FWindow);
  for (const QWidget* const rest : FWindow->findChildren<QWidget*>("qt_toolbar_ext_button"))
    EXPECT_FALSE(rest->isVisible());  // it appears when commands don't fit
  Open("addPrinter", [](WindowDriver& dialog) { LookAt("add printer", dialog.Widget()); });
  Open("deletePrinter", [](WindowDriver& box) { LookAt("delete printer", box.Widget()); });
  Open("addPort", [](WindowDriver& dialog) {
    auto& kinds = *dialog.Widget().findChild<QComboBox*>();
    for (int kind = 0; kind < kinds.count(); ++kind) {
      kinds.setCurrentIndex(kind);
      LookAt("port" + QString::number(kind), dialog.Widget());
    }
  });
}

TEST_P(Windows, OfTheDriverFitASmallScreenAndCutNoText) {
  LookAtSheets("", WithAllPages());
  LookAtSheets("", {.Model = "ORV K104/203"}, kCompact);
  LookAtSheets("", {.Model = "ORV H80/203"}, kMobile);
  LookAtSheets("with media ", Family(236), 114);
  for (const int family : {228, 523}) LookAtSheets("", Family(family), family);
  AddPlainTemplate(244, {"button 306"});
  LookAtSheets("", Family(244), 244);
}

INSTANTIATE_TEST_SUITE_P(In, Windows, ::testing::Values("en_US", "de_DE"));

}  // namespace
}  // namespace orv::printers
