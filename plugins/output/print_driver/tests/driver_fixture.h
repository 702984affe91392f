// Fixture with the driver, a label of 30 x 20 mm, a private CUPS server and a simulated label
// printer.
#pragma once

#include <gmock/gmock.h>

#include "model/devices/list/devices.h"
#include "model/devices/system_printer/gdi_printer.h"
#include "model/devices/testing/private_cups.h"
#include "model/testing/document_fixture.h"
#include "model/testing/label_objects.h"
#include "packages/framework/documents/document.h"
#include "packages/framework/printing/print_qty.h"
#include "plugins/output/print_driver/print_driver.h"
#include "plugins/output/testing/pages.h"
#include "testing/test_printer.h"

namespace orv::testing {

class PrintDriverTest : public ::testing::Test {
 protected:
  PrintDriverTest() {
    SetLabelSize(FLabel, 30, 20);
    FLabel.Devices().SetCurrentDevice(&FDevice);
  }

  void UseCups(QSizeF paper = {100, 40}, const char* queue = PrivateCups::kRawQueue) {
    if (!FCups) FCups.emplace();
    Use(queue, paper);
  }
  void UseOwnPrinter(QSizeF paper = {100, 40}) {
    FOwnPrinter.emplace("ORVT104300");
    Use(FOwnPrinter->Name(), paper);
  }

  int Print(const TzelTranslateDocumentCallbackProc& callback = {}) {
    return FDriver.TranslateDocument(&FDocument, FDevice, FQty, callback);
  }

  // Returns the pages of the next job.
  std::vector<TPage> TakePages() {
    if (FCups) return PagesOf(FCups->JobFile(++FJobsTaken));
    std::vector<TPage> pages;
    for (const PrintedLabel& label : FOwnPrinter->TakeLabels())
      pages.insert(pages.end(), label.Copies, {label.Dots});
    return pages;
  }

  const base::testing::TemporaryRoot FRoot;
  const TStartedModel FModel;
  std::optional<PrivateCups> FCups;
  std::optional<TestPrinter> FOwnPrinter;
  TzelWinPrintDriver FDriver;
  TzelDocument FDocument;
  TzelObjectsDB& FLabel = FDocument.ObjectsDB();
  TzelGDIPrinterDevice& FDevice =
      static_cast<TzelGDIPrinterDevice&>(*FLabel.Devices().New(TzelDeviceType::zeldtGDIPrinter));
  TzelPrintQty FQty;

 private:
  void Use(const QString& name, QSizeF paper) {
    FDevice.SetDeviceName(name);
    EXPECT_TRUE(
        FDevice.SetGDIPaperSize({.PaperWidth = paper.width(), .PaperHeight = paper.height()}));
  }

  int FJobsTaken = 0;
};

}  // namespace orv::testing
