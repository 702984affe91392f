// The barcodes that a printer draws by itself. Zint encodes them, so that they show what the data
// of a command means to others and not to our own encoders.
#pragma once

#include <QRect>
#include <QStringList>
#include <vector>

namespace orv::testing {

// In dots from the corner of the bars.
struct PrinterBarcode {
  std::vector<QRect> Bars;
  QSize Size;
};

// The arguments are those behind the angle: "CODE39+MOD43", "15", "0.25", "2". Throws
// std::runtime_error for what zint refuses, or what cannot be drawn here.
PrinterBarcode DrawBarcode(const QStringList& arguments, const QString& data, double dotsPerUnit);

}  // namespace orv::testing
