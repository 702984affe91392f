// A label with every symbology that ZXing can read, and a check that a page shows all the barcodes.
#pragma once

#include "model/objects/barcodes/tests/sample_barcodes.h"
#include "model/testing/label_objects.h"
#include "plugins/output/testing/pages.h"

namespace orv::testing {

// The barcodes and their positions on the paper, in millimetres.
using TPlacedBarcodes = std::vector<std::pair<TSampleBarcode, QRectF>>;

// Places the barcodes in three columns of a label of 200 x 290 mm.
inline TPlacedBarcodes AddSymbologies(TzelObjectsDB& label,
                                      TZWDeKindOfLayer printer = TZWDeKindOfLayer::zwdekol300) {
  SetLabelSize(label, 200, 290);
  label.GetActiveLayer()->SetKindOfLayer(printer);
  TPlacedBarcodes placed;
  QPointF corner(8, 3);
  for (const TSampleBarcode& sample : kSampleBarcodes) {
    if (!sample.Format) continue;
    auto& barcode = dynamic_cast<TzelBarcode&>(
        *label.AddBarCodeObject(TZWDeRegister::FindShape(QString("TzelBC_") + sample.Class)));
    barcode.SetBounds(0, 0, 0, 40);
    barcode.SetText(sample.Text);
    if (corner.y() + barcode.GetHeight() > 280) corner = {corner.x() + 62, 3};
    const QPointF to = corner * CoordsPixelsPerMMConvertValue;
    barcode.MoveBy(to.x() - barcode.Extent().Left, to.y() - barcode.Extent().Top);
    const QSizeF size =
        QSizeF(barcode.Extent().Width(), barcode.Extent().Height()) / CoordsPixelsPerMMConvertValue;
    placed.emplace_back(sample, QRectF(corner, size).adjusted(-6, -1.5, 6, 1.5));
    corner.ry() += size.height() + 4;
  }
  return placed;
}

inline void ExpectAllReadBack(const TPage& page, const TPlacedBarcodes& barcodes) {
  for (const auto& [sample, place] : barcodes) {
    // A MaxiCode is printed upside down, and ZXing cannot read it that way.
    const bool isUpsideDown = sample.Format == std::string_view("MaxiCode");
    const TPage symbol = isUpsideDown ? page.Part(place).Turned().Turned() : page.Part(place);
    EXPECT_EQ(symbol.Barcode(sample.Format), sample.Read ? sample.Read : sample.Text)
        << sample.Class;
  }
}

}  // namespace orv::testing
