// Prints label files on each road to the paper, and compares the printed dots with those on the
// screen.
#pragma once

#include <QImage>
#include <QRegion>
#include <array>

#include "plugins/output/print_driver/print_driver.h"
#include "testing/compare_dots.h"
#include "testing/test_printer.h"

namespace orv {
class TzelDocument;
struct TzelPrintQty;
}  // namespace orv

namespace orv::testing {

enum class PrintRoad {
  Program,  // the printer draws the label from commands in its own language
  Driver,   // the label is painted on an installed printer with our driver
};
inline constexpr std::array kRoadNames{"program", "driver"};

struct ComparedLabel {
  QImage Shown;
  QImage Printed;
  DotDifference Difference;
};

struct ComparedPrinters;

// Only one object may exist at a time. It needs open catalogues, and a base::testing::TemporaryRoot
// that outlives it.
class PrintComparison {
 public:
  // The printers have 203, 300 or 600 dots per inch. Throws for other resolutions.
  explicit PrintComparison(int dotsPerInch = 300);

  // Prints one label for each record, or two when there are no records. Throws when the label
  // cannot be printed.
  std::vector<ComparedLabel> Compare(const QString& labelFile, PrintRoad road);

 private:
  // The dots on the screen, and the areas where printers write the readable lines of barcodes.
  struct ShownLabel {
    QImage Dots;
    QRegion ReadableLines;
  };

  std::vector<ShownLabel> Show(TzelDocument& label, const TzelPrintQty& qty) const;
  std::vector<QImage> PrintProgram(TzelDocument& label, TzelPrintQty qty) const;
  std::vector<QImage> PrintWithDriver(TzelDocument& label, TzelPrintQty qty, size_t labelCount);

  const ComparedPrinters& FPrinters;
  TestPrinter FInstalledPrinter;
  TzelWinPrintDriver FDriver;
};

// Returns the screen and the paper side by side, followed by both in one picture with the
// differences in colour.
QImage PictureOf(const ComparedLabel& label);

}  // namespace orv::testing
