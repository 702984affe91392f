// Encodes a GS1 DataBar symbol with the barcode library, and draws it. After a result other than 0
// the bitmap is empty. The x of the result's point 2 is the height of the composite component.
#pragma once

#include "model/objects/barcodes/binding/matrix_binding.h"

namespace orv::TorvFirm2DBarCode {

// The data and options for the encoder. All lengths are in pixels.
struct TDataBarRequest {
  enum TSymbology { kDataBar = 29, kLimited = 30, kExpanded = 31 };

  QString CompositeData;
  int SmallBarSize = 1;
  int BarCodeHeight = 0;
  TSymbology Symbology = kDataBar;
  int Mode = 0;
  int NarrowElement = 1;  // as high as a module is wide on paper
};

ZELOBJECTSDB_EXPORT TorvBarCodeResult DrawRSS(const QString& code, TBarcodeBitmap& bitmap,
                                              const TDataBarRequest& request);
// Draws a DataBar Expanded. Its bars are lower by the height of the composite component.
ZELOBJECTSDB_EXPORT TorvBarCodeResult DrawRSSExpanded(const QString& code, TBarcodeBitmap& bitmap,
                                                      TDataBarRequest request);

}  // namespace orv::TorvFirm2DBarCode
