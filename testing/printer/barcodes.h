// The barcodes that a printer draws by itself. Zint encodes them and not our own encoders, so that
// errors of those show.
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

// `arguments` are those that follow the angle in the command: "CODE39+MOD43", "15", "0.25", "2".
// Throws std::runtime_error for data that zint refuses, or that cannot be drawn here.
PrinterBarcode DrawBarcode(const QStringList& arguments, const QString& data, double dotsPerUnit);

}  // namespace orv::testing
