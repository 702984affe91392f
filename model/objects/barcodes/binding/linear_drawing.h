// From the widths of a linear symbol's elements to its bitmap: bars, bearer bars, the marks of the
// quiet zone, and room for the readable line. All lengths are pixels.
#pragma once

#include <span>

#include "model/document/text/barcode_result.h"
#include "model/objects/barcodes/binding/barcode_bitmap.h"
#include "model/objects/barcodes/types/barcode_types.h"

namespace orv {

// The average width of a character of that text.
using TzelGetCharWidthCallBack = std::function<float(int textHeight, const QString& text)>;

struct TDrawData {
  int SmallBarSize = 1;
  int BigBarSize = 2;
  int BarCodeHeight = 0;  // with the readable line
  int BearerHeight = 1;
  int DPMM = 24;
  int WSBars = 0;  // the band for the marks, 0 for none
  bool HumanReadLine = false;
  bool UpBars = false;
  bool DownBars = false;
  TzelGetCharWidthCallBack GetCharWidth = {};

  // For the encoder.
  int CheckMethod = 0;
  bool NoCheck = false;
  bool XHRI = false;
};

// EAN, JAN and UPC, whose guard bars reach down between the digits.
ZELOBJECTSDB_EXPORT bool HasGuardBars(TzelBarcodeType type);
// That of the bitmap which DrawBarcode makes.
ZELOBJECTSDB_EXPORT int BitmapHeight(TzelBarcodeType type, const TDrawData& data);

// Takes the readable line and the quiet zone from the result, and fills in the rest.
ZELOBJECTSDB_EXPORT void DrawBarcode(TorvBarCodeResult& result, std::span<const uint16_t> bars,
                                     TBarcodeBitmap& bitmap, TzelBarcodeType type,
                                     const TDrawData& data);

}  // namespace orv
