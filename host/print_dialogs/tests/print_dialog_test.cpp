#include "host/print_dialogs/print_dialog.h"

#include <QCheckBox>
#include <QRadioButton>

#include "host/devices/tree/installed_devices.h"
#include "host/print_dialogs/tests/dialogs_fixture.h"
#include "host/printing/document_device.h"
#include "model/devices/system_printer/dev_mode.h"
#include "model/devices/system_printer/gdi_printer.h"
#include "model/devices/testing/private_cups.h"
#include "model/document/settings/label_paper.h"

namespace orv {
namespace {

class PrintDialogTest : public PrintDialogsFixture {
 protected:
  std::optional<TPrintChoice> Use(const std::function<void(QDialog&)>& use) {
    std::optional<TPrintChoice> choice;
    UseDialog([&] { choice = ShowPrintDialog(FOwner, FSettings, FDocument, FDevices, false); },
              use);
    return choice;
  }
  static QString Total(const QDialog& dialog) { return Named<QLabel>(dialog, "laTotal").text(); }

  TzelDirectPrinterDevice& AddToDocument(const TzelCustomDevice& installed) {
    TzelCustomDevice& copy = *FLabel.Devices().New(&installed.GetDeviceClass());
    copy.Assign(installed, false, false);
    FLabel.Devices().SetCurrentDevice(&copy);
    return static_cast<TzelDirectPrinterDevice&>(copy);
  }
};

TEST_F(PrintDialogTest, CountsLabelsOrLeavesThatToThePrinter) {
  Install("First");
  auto choice = Use([](QDialog& dialog) {
    EXPECT_FALSE(Control<QCheckBox>(dialog, "Print database").isEnabled());
    Named<QSpinBox>(dialog, "seQuantity").setValue(999999);
    Named<QSpinBox>(dialog, "seCopies").setValue(9999);
    EXPECT_EQ(Total(dialog), "Total label amount: 9998990001");
    QTest::keyClick(&Named<QSpinBox>(dialog, "seCopies"), Qt::Key_Return);
  });
  ASSERT_TRUE(choice);
  EXPECT_EQ(choice->NativeDevice->DeviceName(), "First");
  EXPECT_EQ(std::pair(choice->Qty.Quantity, choice->Qty.Copies), std::pair(999999, 9999));

  choice = Use([](QDialog& dialog) {
    Click(dialog, "Ask quantity");
    Click(dialog, "Repeat label");
    EXPECT_EQ(Total(dialog), "Total label amount: ask and repeat");
    Click(dialog, "Ask quantity");
    Click(dialog, "Infinite print");
    EXPECT_EQ(Total(dialog), "Total label amount: infinite");
    Click(dialog, "Print");
  });
  ASSERT_TRUE(choice);
  EXPECT_EQ(choice->Qty.Quantity, 1);
  EXPECT_TRUE(choice->Qty.InfinitePrint && !choice->Qty.AskQuantity && !choice->Qty.RepeatLabel);
}

TEST_F(PrintDialogTest, NothingPrintsWithoutADevice) {
  EXPECT_FALSE(Use([](QDialog& dialog) { EXPECT_FALSE(Control(dialog, "Print").isEnabled()); }));
}

TEST_F(PrintDialogTest, ChoosesRecordsByRangeGridOrFilter) {
  Install("First");
  Connect();
  auto choice = Use([](QDialog& dialog) {
    const QLabel& records = Named<QLabel>(dialog, "laTotalRecords");
    EXPECT_EQ(records.text(), "(current record)");
    Click(dialog, "Print all records");
    EXPECT_EQ(records.text(), "(3 records)");
    Click(dialog, "Print range of records");
    QSpinBox& from = Named<QSpinBox>(dialog, "seFrom");
    from.setFocus();
    from.selectAll();
    for (const Qt::Key key : {Qt::Key_3, Qt::Key_Backspace, Qt::Key_2, Qt::Key_Tab})
      QTest::keyClick(&from, key);
    EXPECT_EQ(Named<QSpinBox>(dialog, "seTo").value(), 2);
    EXPECT_EQ(records.text(), "(1 record)");
    Named<QSpinBox>(dialog, "seTo").setValue(50);
    EXPECT_EQ(records.text(), "(2 records)");
    Choose(Named<QComboBox>(dialog, "cmbQtyField"), "qty");
    EXPECT_EQ(Total(dialog), "Total label amount: qty for each record");
    Named<QSpinBox>(dialog, "seCopies").setValue(2);
    EXPECT_EQ(Total(dialog), "Total label amount: 2 × qty for each record");
    Named<QSpinBox>(dialog, "seCopies").setValue(1);
    EXPECT_FALSE(Control(dialog, "Infinite print").isEnabled());
    dialog.accept();
  });
  ASSERT_TRUE(choice && choice->Qty.PrintDatabase);
  EXPECT_EQ(std::pair(choice->Qty.RecordFrom, choice->Qty.RecordTo), std::pair(2, 3));
  EXPECT_EQ(choice->Qty.QtyFieldName, "qty");

  const auto tickAll = [](QDialog& dialog) {
    EXPECT_EQ(Named<QLabel>(dialog, "laAll").text(), "All (3)");
    UseDialog([&] { Click(dialog, "View database"); },
              [](QDialog& grid) {
                Named<QAction>(grid, "actInvertSelection").trigger();
                grid.accept();
              });
    EXPECT_EQ(Named<QLabel>(dialog, "laAll").text(), "3");
  };
  choice = Use([&](QDialog& dialog) {
    tickAll(dialog);
    Named<QSpinBox>(dialog, "seQuantity").setValue(5);
    EXPECT_EQ(Total(dialog), "Total label amount: 6");
    dialog.accept();
  });
  ASSERT_TRUE(choice && choice->Qty.UseRecordQtyList);
  EXPECT_EQ(choice->Qty.RecordFrom, 0);
  EXPECT_EQ(choice->Qty.RecordQtyList, (TzelRecordQtyList{{0, 3}, {1, 1}, {2, 2}}));

  choice = Use([&](QDialog& dialog) {
    tickAll(dialog);
    Click(dialog, "Use a filter");
    dialog.accept();
  });
  EXPECT_FALSE(choice->Qty.UseRecordQtyList);
  EXPECT_TRUE(choice->Qty.RecordQtyList.empty());

  const auto isFiltered = [&] {
    bool chosen = false;
    Use([&](QDialog& dialog) {
      chosen = Control<QRadioButton>(dialog, "Use a filter").isChecked();
    });
    return chosen;
  };
  EXPECT_TRUE(isFiltered());
  FLabel.SetFileName("other.zel");
  EXPECT_FALSE(isFiltered()) << "another label has other records";
}

TEST_F(PrintDialogTest, KeepsTheQuantityForTheSameLabelOnly) {
  Install("First");
  const auto shown = [&] {
    std::pair<int, int> amounts;
    Use([&](QDialog& dialog) {
      auto& quantity = Named<QSpinBox>(dialog, "seQuantity");
      auto& copies = Named<QSpinBox>(dialog, "seCopies");
      amounts = {quantity.value(), copies.value()};
      quantity.setValue(3);
      copies.setValue(2);
    });
    return amounts;
  };
  EXPECT_EQ(shown(), std::pair(1, 1));
  EXPECT_EQ(shown(), std::pair(3, 2));
  FLabel.SetFileName("other.zel");
  EXPECT_EQ(shown(), std::pair(1, 1));
}

TEST_F(PrintDialogTest, WorksOnTheDocumentsConfigurationAndGivesChangesBackOnCancel) {
  Install("First");
  TzelDirectPrinterDevice& installed = Install("Second");
  TzelDirectPrinterDevice& own = AddToDocument(installed);
  own.SetOffsetX(2);
  own.SetBidir(false);
  own.CreateDevicePortType(TzelDevicePortType::zeldptUSB);
  installed.CreateDevicePortType(TzelDevicePortType::zeldptTCP);
  installed.GetDeviceStatus()->SetOnline(false);
  installed.SetDeviceEnabled(false);
  Use([](QDialog& dialog) {
    auto& shown = dynamic_cast<TzelDirectPrinterDevice&>(
        *dialog.findChild<TframeInstalledDevices*>()->SelectedDevice());
    EXPECT_EQ(shown.OffsetX(), 2);
    EXPECT_FALSE(shown.Enabled());
    EXPECT_TRUE(shown.Bidir());
    EXPECT_FALSE(shown.GetOnline());
    EXPECT_EQ(shown.Port()->PortType(), TzelDevicePortType::zeldptTCP);
  });
  EXPECT_TRUE(own.Enabled());

  FLabel.Devices().SetCurrentDevice(&own);
  FLabel.SetIsModified(false);
  Use([](QDialog& dialog) {
    static_cast<TzelDirectPrinterDevice*>(
        dialog.findChild<TframeInstalledDevices*>()->SelectedDevice())
        ->SetOffsetX(3);
  });
  EXPECT_EQ(own.OffsetX(), 3);
  EXPECT_TRUE(FLabel.IsModified());
  EXPECT_EQ(installed.OffsetX(), 0);
}

TEST_F(PrintDialogTest, OnlyExpertsAreWarnedOfALabelThatIsTooWide) {
  Install("First");
  FLabel.LayoutProperties().SetWidth(300);
  for (const bool isExpert : {true, false}) {
    FSettings.ExpertMode = isExpert;
    Use([&](QDialog& dialog) {
      EXPECT_EQ(Named<QLabel>(dialog, "laSizeWarning").isVisible(), isExpert);
    });
  }
}

TEST_F(PrintDialogTest, WindowsPrinterHasARotationAndGetsItsQuantityFromTheUser) {
  const PrivateCups cups;
  FServices.WindowsDriver = &FOwner;
  Install("First");
  auto& own =
      static_cast<TzelGDIPrinterDevice&>(*FLabel.Devices().New(TzelDeviceType::zeldtGDIPrinter));
  own.SetDeviceName(PrivateCups::kQueue);
  own.SetRotation(270);
  FLabel.Devices().SetCurrentDevice(&own);

  const auto choice = Use([](QDialog& dialog) {
    QTreeWidget& tree = *dialog.findChild<QTreeWidget*>();
    const auto& pages = Named<QTabWidget>(dialog, "pgSettings");
    EXPECT_TRUE(pages.isTabVisible(1));
    SelectRow(tree, "First");
    EXPECT_FALSE(pages.isTabVisible(1));
    Click(dialog, "Infinite print");
    Click(dialog, "Prompt before start");
    SelectRow(tree, PrivateCups::kQueue);
    EXPECT_FALSE(Control(dialog, "Abort running job").isEnabled());
    Named<QSpinBox>(dialog, "seQuantity").setValue(7);
    Click(dialog, "Print");
  });
  ASSERT_TRUE(choice && !choice->NativeDevice);
  EXPECT_EQ(choice->WinDeviceName, PrivateCups::kQueue);
  EXPECT_EQ(std::pair(choice->Qty.Rotation, choice->Qty.Quantity), std::pair(270, 7));
  EXPECT_FALSE(choice->Qty.InfinitePrint || choice->Qty.PromptBeforeStart);
}

TEST_F(PrintDialogTest, KeepsTheSettingsOfAWindowsPrinterUntilItIsShownAgain) {
  const PrivateCups cups;
  FServices.WindowsDriver = &FOwner;
  FLabel.LayoutProperties().LayoutGrid().SetColumns(2);
  auto choice = Use([](QDialog& dialog) {
    UseDialog([&] { Named<QAction>(dialog, "actConfigure").trigger(); },
              [](QDialog& setup) {
                Named<QRadioButton>(setup, "landscape").click();
                setup.accept();
              });
    Click(dialog, "90 deg");
    dialog.accept();
  });
  ASSERT_TRUE(choice && !choice->DevMode.isEmpty());
  EXPECT_EQ(PublicPartOf(choice->DevMode).dmOrientation, kLandscape);
  const auto& printer = static_cast<TzelGDIPrinterDevice&>(
      AddDocumentDevice(FLabel, choice->WinDeviceName, choice->DevMode, choice->DevModeRotation,
                        choice->Qty.Rotation));
  EXPECT_EQ(printer.PageSize(), PaperOf(FLabel.LayoutProperties(), 90));
  FLabel.Devices().Clear();
  choice = Use(&QDialog::accept);
  EXPECT_TRUE(choice && choice->DevMode.isEmpty() && choice->Qty.Rotation == 0);
}

}  // namespace
}  // namespace orv
