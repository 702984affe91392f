// The bars of Codablock F and GS1 DataBar. Like linear barcodes, they have a narrow element and a
// height.
#pragma once

#include "model/objects/barcodes/parts/barcode_part.h"

namespace orv {

class TCodablockBars : public TzelBarcodePart {
 protected:
  using TzelBarcodePart::TzelBarcodePart;
  TorvBarCodeResult Encode(TBarcodeBitmap& bitmap) override;
};

class TzelBarcodePart_RSS14_Basic : public TzelBarcodePart {
 protected:
  using TzelBarcodePart::TzelBarcodePart;
  TorvBarCodeResult Encode(TBarcodeBitmap& bitmap) override;
  QSizeF SizeOfBitmap() const override;

 private:
  bool HasMode(TzelRSS14Mode mode) const;
  // The height of the bounds, but no less than the mode needs.
  float WantedHeight() const;
};

}  // namespace orv
