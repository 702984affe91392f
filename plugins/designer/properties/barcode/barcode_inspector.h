// The inspector for the options of a symbology. Module sizes are shown in the document's unit, and
// change in steps of whole printer dots.
#pragma once

#include "drawing/controls/inspector/inspector.h"

namespace orv {

class Tzel_MFCustomNumEdit;
class TzelBarcode;

// The narrow element's width in millimetres with one dot more, or one less if `down`.
double SteppedNarrowElement(double mm, int dotsPerMM, bool down);
// The ratio at which the wide element has one dot more or less.
double SteppedRatio(double ratio, double narrowElement, int dotsPerMM, bool down);

class TBarcodeInspector : public TzelInspector {
 public:
  TBarcodeInspector();

  // Shows the options of the barcode, or none for null.
  void Inspect(TzelBarcode* barcode);

  int DotsPerMM = 1;
  bool InInches = false;
  // Called when the user wants to edit the verifier.
  std::function<void()> OnVerifier;

 private:
  bool IsModuleSize(const TPublishedProperty& property) const;
  double Unit() const { return InInches ? 25.4 : 1; }
  QString SizeFormat() const;
  void SetUpNumber(Tzel_MFCustomNumEdit& edit, const TPublishedProperty& property) const;

  TzelBarcode* FBarcode = nullptr;
};

}  // namespace orv
