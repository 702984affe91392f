// Draws barcodes as a printer does. They are encoded by zint, not by our own encoders, so that
// errors in ours become visible.
#pragma once

#include <QRect>
#include <QStringList>
#include <vector>

namespace orv::testing {

// A barcode in dots, measured from its top left corner.
struct PrinterBarcode {
  std::vector<QRect> Bars;
  QSize Size;
};

// Draws a barcode. `arguments` are those after the angle in the command: "CODE39+MOD43", "15",
// "0.25", "2". Throws std::runtime_error for data that zint refuses, and for barcodes that are not
// supported here.
PrinterBarcode DrawBarcode(const QStringList& arguments, const QString& data, double dotsPerUnit);

}  // namespace orv::testing
