// Encodes a stacked or a matrix symbol with the barcode library, and draws it. After a result other
// than 0 the bitmap is empty. All lengths are pixels.
#pragma once

#include "model/document/text/barcode_result.h"
#include "model/objects/barcodes/binding/barcode_bitmap.h"
#include "model/objects/barcodes/types/barcode_types.h"

namespace orv::TorvFirm2DBarCode {

ZELOBJECTSDB_EXPORT TorvBarCodeResult DrawCodaBlock(const QString& code, TBarcodeBitmap& bitmap,
                                                    int smallBarSize, int barCodeHeight, int ratio);

enum class TPDFVariant { PDF417 = 16, MicroPDF417 = 25 };
// Each row of the symbol becomes one row of pixels. `level` is the error correction level, but for
// MicroPDF417 the number of columns.
ZELOBJECTSDB_EXPORT TorvBarCodeResult DrawMicroPDF(const QString& code, TBarcodeBitmap& bitmap,
                                                   int moduleWidth, int moduleHeight, int ratio,
                                                   TPDFVariant variant, int level);

// `model` is 0 or 1, `level` 1 to 4. The data is encoded as Latin-1 when that has all its
// characters, else as UTF-8; with `utf8Header` always as UTF-8 behind a byte order mark.
ZELOBJECTSDB_EXPORT TorvBarCodeResult DrawQRCode(const QString& code, TBarcodeBitmap& bitmap,
                                                 int dotWidth, int model, int level,
                                                 bool utf8Header);
ZELOBJECTSDB_EXPORT TorvBarCodeResult DrawAztec(const QString& code, TBarcodeBitmap& bitmap,
                                                int dotWidth, int errorPercentage);
using TDrawDataMatrix = TorvBarCodeResult(const QString& code, TBarcodeBitmap& bitmap, int dotWidth,
                                          bool asRectangle, TMatrixSize size);
ZELOBJECTSDB_EXPORT TDrawDataMatrix DrawDatamtrx, DrawEanDatamtrx;

// Draws a MaxiCode in dots of a printer with 8, 12 or 24 dots per millimetre. For any other
// resolution the bitmap is empty.
ZELOBJECTSDB_EXPORT TorvBarCodeResult DrawMAXICODE(const QString& code, TBarcodeBitmap& bitmap,
                                                   int mode, int dotsPerMM);

// Surrounds a finished symbol with a band, in which marks stand one module from its corners. The
// result keeps the size without the band.
ZELOBJECTSDB_EXPORT void DrawWSBars(TBarcodeBitmap& bitmap, int band, int module,
                                    TorvBarCodeResult& result);

// Sets the size of the bitmap and of the result, and the bitmap's module. `quietZone` is the number
// of modules that have to stay free around the bitmap.
void BeginSymbol(TBarcodeBitmap& bitmap, TorvBarCodeResult& result, TPoint size, TPoint module,
                 int quietZone = 0);

}  // namespace orv::TorvFirm2DBarCode
