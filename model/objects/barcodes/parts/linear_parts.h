// The bars of the linear symbologies.
#pragma once

#include "model/objects/barcodes/binding/linear_drawing.h"
#include "model/objects/barcodes/parts/barcode_part.h"

namespace orv {

class TLinearBars : public TzelBarcodePart {
 protected:
  explicit TLinearBars(TzelBarcodeType type);

  TorvBarCodeResult Encode(TBarcodeBitmap& bitmap) override;
  QSizeF SizeOfBitmap() const override;
  int HeightWithBand(int barHeight) const override;

 private:
  TDrawData DrawData(int barHeight) const;
  // Returns the text for the encoder.
  QString Data() const;
  int CheckMethod() const;
};

// The bars of EAN, JAN and the add-ons, which have standard sizes.
class TStandardSizeBars : public TLinearBars {
 public:
  void SetStandardCodeSize(TzelStandardCodeSize value);
  void SetNarrowElement(float mm) override;
  void FollowResolution() override;
  void Resize(float width, float height) override;
  void CopyOptions(const TzelBarcodePart& source) override;

 protected:
  using TLinearBars::TLinearBars;

 private:
  bool IsAddOn() const;
  float StandardModule() const;
  void ApplyStandardSize();
};

// The bars of Identcode and Leitcode, which are at least 30 mm high.
class TParcelBars : public TLinearBars {
 public:
  void Resize(float width, float height) override;

 protected:
  using TLinearBars::TLinearBars;
  float DefaultHeight() const override { return 30 * CoordsPixelsPerMMConvertValue; }
};

// The bars of POSTNET and FIM, whose sizes are defined by the postal service. A pixel of the bitmap
// is a dot of the layer.
class TPostalBars : public TLinearBars {
 public:
  float NarrowElement() const override { return 1.0f / static_cast<float>(GetLayerResolution()); }

 protected:
  using TLinearBars::TLinearBars;
  QSizeF SizeOfBitmap() const override;
  void FitModules(float /*width*/, float /*height*/) override {}
};

}  // namespace orv
