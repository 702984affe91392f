// The working copy of a barcode whose symbology the user may change. It can be written back to the
// label.
#pragma once

#include "model/objects/barcodes/object/barcode.h"

namespace orv {

struct TEditSession;

class TBarcodeDraft {
 public:
  // Copies the session's object.
  explicit TBarcodeDraft(TEditSession& session);

  TzelBarcode& Copy() const { return *FCopy; }
  int GetLayerResolution() const { return FLayerResolution; }
  bool IsChanged() const;

  // Replaces the copy by a barcode of this symbology. References to the old copy become invalid.
  void SetSymbology(const TZWDeShapeClass& symbology);

  // Copies the options to the session's object. If the symbology has changed, a new barcode
  // replaces the object. It takes over the object's identity, and with it its clients and its
  // verifier.
  void Store();

 private:
  using TBarcodePtr = std::unique_ptr<TzelBarcode, DestroyShape>;

  TzelBarcode& Original() const;
  TBarcodePtr MakeBarcode(const TZWDeShapeClass& symbology) const;
  TBarcodePtr CopyBCParameters(const TzelBarcode& source, const TZWDeShapeClass& symbology) const;
  TBarcodePtr MakeReplacement() const;
  void Replace(TBarcodePtr replacement);

  TEditSession& FSession;
  const int FLayerResolution;
  TBarcodePtr FCopy;
  QByteArray FLoaded;
};

}  // namespace orv
