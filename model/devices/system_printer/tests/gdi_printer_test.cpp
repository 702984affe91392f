#include "model/devices/system_printer/gdi_printer.h"

#include <QApplication>
#include <QComboBox>
#include <QDialog>
#include <QPrinter>
#include <QRadioButton>
#include <QTimer>
#include <functional>

#include "base/scope_guard.h"
#include "model/devices/testing/devices_fixture.h"
#include "model/devices/testing/private_cups.h"
#include "platform/printer_handle.h"

namespace orv {
namespace {

using namespace platform;

class InstalledPrinter : public DevicesFixture {
 protected:
  InstalledPrinter() {
    FDefaults = BlockOf({.dmDeviceName = u"Labels",
                         .dmSize = sizeof(DEVMODEW),
                         .dmDriverExtra = 4,
                         .dmFields = DM_PRINTQUALITY,
                         .dmPrintQuality = 203,
                         .dmYResolution = 300}) +
                "mine";
    EXPECT_TRUE(AddPrinterDriverW({u"Thermal", u"thermdrv64", u"none.DAT", nullptr, nullptr}));
    EXPECT_TRUE(
        AddPrinterW({.pPrinterName = u"Labels",
                     .pPortName = u"LPT1:",
                     .pDriverName = u"Thermal",
                     .pDevMode = reinterpret_cast<const DEVMODEW*>(FDefaults.constData())}));
    FDevice.SetDeviceName("Labels");
  }
  ~InstalledPrinter() override { StopSpooler(); }

  static QByteArray BlockOf(const DEVMODEW& fields) {
    return QByteArray(reinterpret_cast<const char*>(&fields), sizeof fields);
  }

  void LoadDevMode(const QByteArray& devMode) {
    FDevice.LoadFromXML(Parse("<Root><DevMode>" + devMode.toBase64() + "</DevMode></Root>"));
  }

  // Calls `act` with the next dialog that opens.
  static void InDialog(std::function<void(QDialog&)> act) {
    QTimer::singleShot(0, [act = std::move(act)] {
      act(*qobject_cast<QDialog*>(QApplication::activeModalWidget()));
    });
  }

  // Chooses landscape in the next dialog that opens, and closes the dialog with `answer`.
  static void AnswerDialog(QDialog::DialogCode answer) {
    InDialog([answer](QDialog& dialog) {
      dialog.findChild<QRadioButton*>("landscape")->click();
      dialog.done(answer);
    });
  }

  QByteArray FDefaults;
  TzelGDIPrinterDevice FDevice;
};

TEST_F(InstalledPrinter, APaperIsLaidOverTheDefaultsAndReachesQt) {
  EXPECT_EQ(FDevice.GetResolutionX(), 203);
  EXPECT_EQ(FDevice.GetResolutionY(), 300);
  ASSERT_TRUE(FDevice.SetGDIPaperSize({kUserPaper, 100.25, 50.75, kLandscape}));
  EXPECT_TRUE(FDevice.GetDevMode().endsWith("mine"));
  const DEVMODEW fields = PublicPartOf(FDevice.GetDevMode());
  EXPECT_EQ(fields.dmPaperWidth, 1002);
  EXPECT_EQ(fields.dmPaperLength, 508);

  QPrinter printer;
  printer.setOutputFormat(QPrinter::PdfFormat);
  FDevice.AssignDevMode(printer);
  EXPECT_EQ(printer.pageLayout().pageSize().size(QPageSize::Millimeter), QSizeF(100.2, 50.8));
  EXPECT_EQ(printer.pageLayout().orientation(), QPageLayout::Landscape);
}

TEST_F(InstalledPrinter, OfAForeignBlockOnlyThePublicFieldsCount) {
  const QByteArray own = FDefaults.chopped(4) + "EDIT";
  LoadDevMode(own);
  EXPECT_EQ(FDevice.MergedDevMode(), own);

  const QByteArray foreign = BlockOf({.dmDeviceName = u"Other",
                                      .dmSize = sizeof(DEVMODEW),
                                      .dmDriverExtra = 4,
                                      .dmFields = DM_COPIES | DM_PRINTQUALITY | DM_PAPERSIZE,
                                      .dmPaperSize = kUserPaper + 2,
                                      .dmScale = 7,
                                      .dmCopies = 3,
                                      .dmPrintQuality = 1200});
  for (const QByteArray& stored :
       {foreign + "EVIL", foreign + QByteArray(70000, 'x'), foreign.left(100)}) {
    LoadDevMode(stored);
    DEVMODEW expected = PublicPartOf(FDefaults);
    expected.dmFields |= DM_COPIES | DM_PAPERSIZE;
    expected.dmPaperSize = kUserPaper;
    expected.dmCopies = 3;
    EXPECT_EQ(FDevice.MergedDevMode(), BlockOf(expected) + "mine");
    EXPECT_EQ(FDevice.GetDevMode(), stored);
  }
}

TEST_F(InstalledPrinter, OnlyAConfirmedDialogIsStoredAndItKeepsALabelsSize) {
  // With this locale the dialog shows inches, which cannot express these millimetres exactly.
  QLocale::setDefault(QLocale("en_US"));
  const base::ScopeGuard locale([] { QLocale::setDefault(QLocale::system()); });
  const PrivateCups cups;
  FDevice.SetDeviceName(PrivateCups::kQueue);
  AnswerDialog(QDialog::Rejected);
  FDevice.ShowSetupDialog(nullptr);
  EXPECT_TRUE(FDevice.GetDevMode().isEmpty());

  FDevice.SetGDIPaperSize({kUserPaper, 100, 150});
  for (int twice = 0; twice < 2; ++twice) {
    AnswerDialog(QDialog::Accepted);
    FDevice.ShowSetupDialog(nullptr);
  }
  const DEVMODEW fields = PublicPartOf(FDevice.GetDevMode());
  EXPECT_EQ(fields.dmOrientation, kLandscape);
  EXPECT_EQ(std::pair(fields.dmPaperWidth, fields.dmPaperLength),
            (std::pair<int16_t, int16_t>(1000, 1500)));
}

TEST_F(InstalledPrinter, APaperChosenInTheDialogIsStoredWithItsOrientation) {
  const PrivateCups cups;
  FDevice.SetDeviceName(PrivateCups::kQueue);
  ASSERT_TRUE(FDevice.SetGDIPaperSize({kUserPaper, 210, 148}));  // the queue's A5, turned
  InDialog([](QDialog& dialog) {
    auto* const papers = dialog.findChild<QComboBox*>("pageSizeCombo");
    papers->setCurrentIndex(papers->findText("A4"));
    dialog.accept();
  });
  FDevice.ShowSetupDialog(nullptr);
  EXPECT_EQ(FDevice.PageSize(), QSizeF(297, 210));
}

TEST_F(InstalledPrinter, OurOwnDriverLimitsThePaperAndShowsItsSheet) {
  ASSERT_TRUE(AddPrinterDriverW({u"Own", u"thermdrv64", u"ORVT104300.DAT", u"thermui64", nullptr}));
  ASSERT_TRUE(AddPrinterW({.pPrinterName = u"Own", .pPortName = u"LPT1:", .pDriverName = u"Own"}));
  FDevice.SetDeviceName("Own");
  ASSERT_TRUE(FDevice.SetGDIPaperSize({kUserPaper, 500, 60}));
  EXPECT_EQ(FDevice.PageSize(), QSizeF(115, 60));
  int darkness = 0;
  for (const auto answer : {&QDialog::reject, &QDialog::accept}) {
    EXPECT_EQ(PublicPartOf(FDevice.GetDevMode()).dmOrientation, kPortrait);
    InDialog([&](QDialog& sheet) {
      sheet.findChild<QRadioButton*>("106")->click();  // landscape
      auto* const darknesses = sheet.findChild<QComboBox*>("104");
      darkness = darknesses->count() - 1;
      EXPECT_NE(darknesses->currentIndex(), darkness);
      darknesses->setCurrentIndex(darkness);
      (sheet.*answer)();
    });
    FDevice.ShowSetupDialog(nullptr);
  }
  InDialog([&](QDialog& sheet) {
    EXPECT_EQ(sheet.findChild<QComboBox*>("104")->currentIndex(), darkness);
    sheet.reject();
  });
  FDevice.ShowSetupDialog(nullptr);
  EXPECT_EQ(PublicPartOf(FDevice.GetDevMode()).dmOrientation, kLandscape);
  EXPECT_EQ(FDevice.PageSize(), QSizeF(60, 115));
  FDevice.FollowLabel({kUserPaper, 70, 30});
  EXPECT_EQ(FDevice.PageSize(), QSizeF(70, 30));
}

TEST_F(InstalledPrinter, ThePaperFollowsTheLabelUntilTheUserChoosesOne) {
  ASSERT_TRUE(FDevice.SetGDIPaperSize({kUserPaper, 100, 70}));
  const auto choose = [&](int16_t copies, int16_t width) {
    DEVMODEW fields = PublicPartOf(FDevice.GetDevMode());
    fields.dmFields |= DM_COPIES;
    fields.dmCopies = copies;
    fields.dmPaperWidth = width;
    FDevice.SetDevMode(BlockOf(fields) + "EDIT");
  };
  const auto settings = [&] {
    const DEVMODEW fields = PublicPartOf(FDevice.GetDevMode());
    return std::tuple(fields.dmPaperWidth, fields.dmPaperLength, fields.dmCopies,
                      FDevice.GetDevMode().endsWith("EDIT"));
  };
  choose(3, 1000);
  FDevice.FollowLabel({kUserPaper, 70, 100});
  EXPECT_EQ(settings(), std::tuple(700, 1000, 3, true));

  choose(3, 1040);
  FDevice.FollowLabel({kUserPaper, 50, 25});
  EXPECT_EQ(settings(), std::tuple(1040, 1000, 3, true));
}

TEST_F(InstalledPrinter, AQueueOfCupsDecidesTheResolutionAndWhichPapersThereAre) {
  const PrivateCups cups;
  FDevice.SetDeviceName(PrivateCups::kLabelQueue);
  ASSERT_TRUE(FDevice.SetGDIPaperSize({kUserPaper, 100, 50}));
  DEVMODEW stored = PublicPartOf(FDevice.GetDevMode());
  stored.dmPrintQuality = stored.dmYResolution = 600;
  LoadDevMode(BlockOf(stored));
  EXPECT_EQ(FDevice.GetResolutionX(), 203);
  EXPECT_EQ(FDevice.GetResolutionY(), 203);
  EXPECT_EQ(FDevice.PageSize(), QSizeF(100, 50));

  FDevice.SetDeviceName(PrivateCups::kFixedQueue);
  constexpr QSizeF kA4{210, 297}, kA5{148, 210}, kWide{211.3, 297};
  for (const auto& [label, page] : {std::pair{QSizeF(149, 209.4), kA5},
                                    {QSizeF(209.4, 149), kA5.transposed()},
                                    {QSizeF(100, 50), kA4},
                                    {kWide, kWide}}) {
    ASSERT_TRUE(FDevice.SetGDIPaperSize({kUserPaper, label.width(), label.height()}));
    EXPECT_EQ(FDevice.PageSize(), page);
  }
}

TEST_F(InstalledPrinter, ANarrowQueueOfCupsTurnsOnlyWhatFitsThenAndCutsWhatNeverFits) {
  const PrivateCups cups;
  FDevice.SetDeviceName(PrivateCups::kNarrowQueue);
  const struct {
    QSizeF Label;
    QSizeF Page;
    TPaperOrientation Orientation;
  } cases[] = {{{26.5, 51}, {26.1, 51.2}, kPortrait},  // the price tag
               {{51, 26}, {51.2, 26.1}, kLandscape},   // the tag, turned
               {{50, 25}, {50, 25}, kPortrait},        // similar to the tag, but not the same
               {{58, 40}, {56.8, 40}, kPortrait},      // slightly wider than the print head
               {{105, 50}, {105, 50}, kLandscape},     // too wide unless it is turned
               {{105, 60}, {105, 57.1}, kLandscape},   // slightly too wide even then
               {{105, 148}, {57.1, 148}, kPortrait}};  // always too wide
  for (const auto& [label, page, orientation] : cases) {
    ASSERT_TRUE(FDevice.SetGDIPaperSize({kUserPaper, label.width(), label.height()}));
    EXPECT_EQ(FDevice.PageSize(), page) << label.width();
    EXPECT_EQ(PublicPartOf(FDevice.MergedDevMode()).dmOrientation, orientation) << label.width();
  }

  // Labels that are wider than the print head lie along a tape, also short ones and those as high
  // as the tape is wide, unless they are higher than wide.
  FDevice.SetDeviceName(PrivateCups::kTapeQueue);
  for (const auto& [label, page, orientation] :
       {std::tuple{QSizeF(20, 12), QSizeF(20, 12), kLandscape},
        {QSizeF(50, 19), QSizeF(50, 18), kLandscape},
        {QSizeF(19, 22), QSizeF(18, 22), kPortrait}}) {
    ASSERT_TRUE(FDevice.SetGDIPaperSize({kUserPaper, label.width(), label.height()}));
    EXPECT_EQ(FDevice.PageSize(), page);
    EXPECT_EQ(PublicPartOf(FDevice.MergedDevMode()).dmOrientation, orientation) << label.width();
  }

  // The roll may be as wide as the label is high. Then the user chooses landscape.
  FDevice.SetDeviceName(PrivateCups::kNarrowQueue);
  const TPaperSettings label{kUserPaper, 60, 40};
  ASSERT_TRUE(FDevice.SetGDIPaperSize(label));
  AnswerDialog(QDialog::Accepted);
  FDevice.ShowSetupDialog(nullptr);
  FDevice.FollowLabel(label);
  EXPECT_EQ(FDevice.PageSize(), QSizeF(60, 40));
  EXPECT_EQ(PublicPartOf(FDevice.MergedDevMode()).dmOrientation, kLandscape);
}

TEST_F(InstalledPrinter, AQueueOfCupsGetsAPublicBlockAndAnUnknownPrinterNothing) {
  const PrivateCups cups;
  FDevice.SetDeviceName(PrivateCups::kQueue);
  EXPECT_EQ(FDevice.GetDeviceModeSize(), int{sizeof(DEVMODEW)});
  EXPECT_EQ(FDevice.GetResolutionY(), 600);

  QByteArray devMode;
  AnswerDialog(QDialog::Accepted);
  ASSERT_TRUE(SetupGDIPrinter(nullptr, PrivateCups::kQueue, devMode));
  EXPECT_EQ(PublicPartOf(devMode).dmPaperLength, 2970);
  EXPECT_EQ(PublicPartOf(devMode).dmOrientation, kLandscape);

  FDevice.SetDeviceName("Nowhere");
  EXPECT_FALSE(FDevice.SetGDIPaperSize({}));
  EXPECT_FALSE(SetupGDIPrinter(nullptr, "Nowhere", devMode));
  FDevice.SetDevMode(devMode);
  FDevice.ShowSetupDialog(nullptr);
  EXPECT_TRUE(FDevice.GetDevMode().isEmpty());
}

}  // namespace
}  // namespace orv
