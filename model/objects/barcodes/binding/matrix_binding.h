// Has the library encode a stacked or a matrix symbol, and draws it. After a result other than 0
// the bitmap is empty. All lengths are pixels.
#pragma once

#include "model/document/text/barcode_result.h"
#include "model/objects/barcodes/binding/barcode_bitmap.h"
#include "model/objects/barcodes/types/barcode_types.h"

namespace orv::TorvFirm2DBarCode {

ZELOBJECTSDB_EXPORT TorvBarCodeResult DrawCodaBlock(const QString& code, TBarcodeBitmap& bitmap,
                                                    int smallBarSize, int barCodeHeight, int ratio);

enum class TPDFVariant { PDF417 = 16, MicroPDF417 = 25 };
// Each row of the symbol is one row of pixels. MicroPDF417 takes its columns for the level.
ZELOBJECTSDB_EXPORT TorvBarCodeResult DrawMicroPDF(const QString& code, TBarcodeBitmap& bitmap,
                                                   int moduleWidth, int moduleHeight, int ratio,
                                                   TPDFVariant variant, int level);

// The model is 0 or 1, the level 1 to 4. The data goes as Latin-1, or as UTF-8 behind its mark.
ZELOBJECTSDB_EXPORT TorvBarCodeResult DrawQRCode(const QString& code, TBarcodeBitmap& bitmap,
                                                 int dotWidth, int model, int level,
                                                 bool utf8Header);
ZELOBJECTSDB_EXPORT TorvBarCodeResult DrawAztec(const QString& code, TBarcodeBitmap& bitmap,
                                                int dotWidth, int errorPercentage);
using TDrawDataMatrix = TorvBarCodeResult(const QString& code, TBarcodeBitmap& bitmap, int dotWidth,
                                          bool asRectangle, TMatrixSize size);
ZELOBJECTSDB_EXPORT TDrawDataMatrix DrawDatamtrx, DrawEanDatamtrx;

// In dots of a printer with 8, 12 or 24 of them to the millimetre; empty for any other.
ZELOBJECTSDB_EXPORT TorvBarCodeResult DrawMAXICODE(const QString& code, TBarcodeBitmap& bitmap,
                                                   int mode, int dotsPerMM);

// Surrounds a finished symbol with a band, in which marks stand one module from its corners. The
// result keeps the size without the band.
ZELOBJECTSDB_EXPORT void DrawWSBars(TBarcodeBitmap& bitmap, int band, int module,
                                    TorvBarCodeResult& result);

// Gives both their size, and the bitmap its module.
void BeginSymbol(TBarcodeBitmap& bitmap, TorvBarCodeResult& result, TPoint size, TPoint module);

}  // namespace orv::TorvFirm2DBarCode
