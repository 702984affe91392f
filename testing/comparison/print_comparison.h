// Prints label files by each road that a label takes to paper, and compares what comes out with
// what the screen shows.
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
  Program,  // the printer draws the label from a program in its own language
  Driver,   // our driver sends what is painted on an installed printer
};
inline constexpr std::array kRoadNames{"program", "driver"};

struct ComparedLabel {
  QImage Shown;
  QImage Printed;
  DotDifference Difference;
};

// Of printers with 300 dots per inch. One at a time, inside the life of a
// base::testing::TemporaryRoot, with the catalogues open.
class PrintComparison {
 public:
  // One label of each record, or two where there are none. Throws for one that cannot be printed.
  std::vector<ComparedLabel> Compare(const QString& labelFile, PrintRoad road);

 private:
  // What the screen shows, and where printers write the readable lines of their barcodes.
  struct ShownLabel {
    QImage Dots;
    QRegion ReadableLines;
  };

  static std::vector<ShownLabel> Show(TzelDocument& label, const TzelPrintQty& qty);
  static std::vector<QImage> PrintProgram(TzelDocument& label, TzelPrintQty qty);
  std::vector<QImage> PrintWithDriver(TzelDocument& label, TzelPrintQty qty, size_t labelCount);

  TestPrinter FInstalledPrinter{"ORVT168300"};
  TzelWinPrintDriver FDriver;
};

// Side by side: the screen, the paper, and both in one with what only one of them has in colour.
QImage PictureOf(const ComparedLabel& label);

}  // namespace orv::testing
