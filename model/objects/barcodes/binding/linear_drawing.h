// Draws the bitmap of a linear symbol from the widths of its elements: bars, bearer bars, the marks
// of the quiet zone, and room for the readable line. All lengths are pixels.
#pragma once

#include <span>

#include "model/document/text/barcode_result.h"
#include "model/objects/barcodes/binding/barcode_bitmap.h"
#include "model/objects/barcodes/types/barcode_types.h"

namespace orv {

// Returns the average width of a character in a text of that height.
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

  // Options for the encoder.
  int CheckMethod = 0;
  bool NoCheck = false;
  bool XHRI = false;
};

// Whether the symbology is EAN, JAN or UPC, whose guard bars reach down between the digits.
ZELOBJECTSDB_EXPORT bool HasGuardBars(TzelBarcodeType type);
// The height of the bitmap that DrawBarcode makes.
ZELOBJECTSDB_EXPORT int BitmapHeight(TzelBarcodeType type, const TDrawData& data);

// Draws the bitmap. `result` already holds the readable line and the quiet zone; this fills in its
// other fields.
ZELOBJECTSDB_EXPORT void DrawBarcode(TorvBarCodeResult& result, std::span<const uint16_t> bars,
                                     TBarcodeBitmap& bitmap, TzelBarcodeType type,
                                     const TDrawData& data);

}  // namespace orv
