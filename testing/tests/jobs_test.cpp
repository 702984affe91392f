// Tests jobs on a TDriverPrinter: its page size, pages, copies and errors.
#include <gmock/gmock.h>

#include "platform/testing/print.h"
#include "testing/tests/printing_fixture.h"

namespace orv::testing {
namespace {

using ::testing::Contains;

TEST_F(Printing, MeasuresAreThoseOfTheDevMode) {
  Install();
  const TDriverPrinter landscape(FPrinter->Name(), FPrinter->DevMode({{"Orientation"_param, 1}}));
  EXPECT_EQ(QSize(landscape.width(), landscape.height()), QSize(472, 591));
  EXPECT_EQ(QSize(landscape.widthMM(), landscape.heightMM()), QSize(40, 50));
  EXPECT_EQ(landscape.logicalDpiX(), 300);
  EXPECT_NEAR(landscape.pageRect(QPrinter::Millimeter).height(), 50, 0.1);

  // An incomplete DEVMODE is ignored.
  const TDriverPrinter usual(FPrinter->Name(),
                             FPrinter->DevMode({{"Orientation"_param, 1}}).chopped(1));
  EXPECT_EQ(QSize(usual.width(), usual.height()), QSize(591, 472));
}

TEST_F(Printing, PagesBeginBlankAndKeepTheClipAndTheCopies) {
  Install();
  TDriverPrinter printer(FPrinter->Name());
  printer.setDocName("Spring order");
  for (const int copies : {3, 40000}) {
    printer.setCopyCount(copies);
    QPainter painter(&printer);
    painter.setClipRect(0, 0, 100, 400);
    painter.setBrush(Qt::black);
    painter.drawEllipse(0, 0, 200, 100);
    EXPECT_TRUE(printer.newPage());
    painter.drawEllipse(0, 200, 200, 100);
    EXPECT_TRUE(painter.end());

    const std::vector<PrintedLabel> labels = FPrinter->TakeLabels();
    ASSERT_EQ(labels.size(), 2u);
    EXPECT_THAT(labels[0].Commands, Contains("J Spring order"));
    EXPECT_EQ(labels[1].Copies, copies);
    EXPECT_EQ(ShareOf(Qt::black, labels[0].Dots, {50, 40, 50, 20}), 1);
    EXPECT_EQ(ShareOf(Qt::black, labels[1].Dots, {50, 240, 50, 20}), 1);
    EXPECT_EQ(ShareOf(Qt::black, labels[1].Dots, {0, 0, 200, 200}), 0);
    EXPECT_EQ(ShareOf(Qt::black, labels[1].Dots, {100, 200, 100, 100}), 0);
  }
}

TEST_F(Printing, MoreCopiesThanThePrinterTakesAreRefused) {
  Install();
  TDriverPrinter printer(FPrinter->Name());
  printer.setCopyCount(100'000);
  QPainter painter;
  EXPECT_FALSE(painter.begin(&printer));
  EXPECT_TRUE(printer.ErrorText().contains("copies"));
}

TEST_F(Printing, NothingOfAnAbortedJobIsPrinted) {
  Install();
  TDriverPrinter printer(FPrinter->Name());
  QPainter painter(&printer);
  painter.fillRect(0, 0, 100, 100, Qt::black);
  printer.newPage();
  EXPECT_TRUE(printer.abort());
  painter.fillRect(0, 0, 100, 100, Qt::black);
  EXPECT_FALSE(printer.newPage());
  painter.end();
  EXPECT_EQ(platform::testing::CountJobs(FPrinter->Name().toStdU16String()), 0u);

  EXPECT_TRUE(painter.begin(&printer));
  painter.fillRect(200, 0, 100, 100, Qt::black);
  EXPECT_TRUE(painter.end());
  const std::vector<PrintedLabel> labels = FPrinter->TakeLabels();
  ASSERT_EQ(labels.size(), 1u);
  EXPECT_EQ(ShareOf(Qt::black, labels[0].Dots, {0, 0, 400, 100}), 0.25);
}

TEST_F(Printing, AnUnknownPrinterTellsWhyItCannotBePaintedOn) {
  Install();
  TDriverPrinter printer("Nobody");
  EXPECT_EQ(printer.Context(), nullptr);
  EXPECT_FALSE(QPainter().begin(&printer));
  EXPECT_EQ(printer.printerState(), QPrinter::Error);
  EXPECT_EQ(printer.ErrorText().toStdString(),
            platform::ErrorText(platform::ERROR_INVALID_PRINTER_NAME));
}

}  // namespace
}  // namespace orv::testing
