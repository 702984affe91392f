// The bars of two-dimensional symbologies, whose size only depends on their modules.
#pragma once

#include <limits>

#include "model/objects/barcodes/parts/barcode_part.h"

namespace orv {

// The modules of Aztec, QR Code and Data Matrix.
class Tzel2DBarcodePart : public TzelBarcodePart {
 public:
  TRectF BitmapBox() const override;

 protected:
  explicit Tzel2DBarcodePart(TzelBarcodeType type);

  TorvBarCodeResult Encode(TBarcodeBitmap& bitmap) override;
  QSizeF SizeOfBitmap() const override;
  void FitModules(float width, float height) override;

 private:
  TorvBarCodeResult DrawSymbol(TBarcodeBitmap& bitmap) const;
  // The bounds of a GS1 Data Matrix leave out the band for the marks.
  bool HasBandOutside() const;
  // The number of modules that the bounds hold in each direction.
  QSizeF Modules() const;
};

class TMaxicodeBars : public TzelBarcodePart {
 protected:
  using TzelBarcodePart::TzelBarcodePart;

  TorvBarCodeResult Encode(TBarcodeBitmap& bitmap) override;
  QSizeF SizeOfBitmap() const override;
  void FitModules(float /*width*/, float /*height*/) override {}
};

class TzelBarcodePart_CustomPDF417 : public TzelBarcodePart {
 public:
  void SetModuleWidth(float mm);
  void SetModuleHeight(float mm);
  void LoadFromXML(pugi::xml_node node, bool keepID) override;

 protected:
  using TzelBarcodePart::TzelBarcodePart;

  TorvBarCodeResult Encode(TBarcodeBitmap& bitmap) override;
  QSizeF SizeOfBitmap() const override { return SizeOf(Bitmap()); }
  void FitModules(float width, float height) override;

 private:
  struct TFit {
    double Error = std::numeric_limits<double>::max();
    TBarSettings Settings;
  };
  // Tries all module sizes from `leastDots` dots, which are set with `store`. Returns the settings
  // for which the `side` of the symbol is closest to `wanted`.
  TFit FitModule(void (TzelBarcodePart_CustomPDF417::*store)(float), int leastDots,
                 double (QSizeF::*side)() const, double wanted);
  QSizeF SizeOf(const TBarcodeBitmap& bitmap) const;
  void StoreModuleWidth(float mm);
  void StoreModuleHeight(float mm);
};

}  // namespace orv
