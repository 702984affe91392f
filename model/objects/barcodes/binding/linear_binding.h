// Encodes a linear symbol with the barcode library, and draws it. After a result other than 0 the
// bitmap is as it was.
#pragma once

#include "model/objects/barcodes/binding/linear_drawing.h"

namespace orv::TorvFirmBarCode {

using TDraw = TorvBarCodeResult(const QString& code, TBarcodeBitmap& bitmap, TDrawData data);

// EAN and UPC symbols have no lower bearer bar.
ZELOBJECTSDB_EXPORT TDraw DrawEan8, Drawean13, Drawupca, Drawupce, Drawupce0;
ZELOBJECTSDB_EXPORT TDraw Drawadd2, Drawadd5, Drawean128, Drawc128, Drawc93;
// These symbols have wide elements too, whose size is BigBarSize. DrawPZN is Code 39 with a higher
// readable line.
ZELOBJECTSDB_EXPORT TDraw Drawc39, Drawc39full, DrawPZN, Drawcoda, Draw25inter, Drawmsi,
    Drawplessey, Drawdbp;
// The bars of postal codes are in dots of a printer with DPMM dots per millimetre, and so is the
// height of POSTNET. These symbols have no bearer bars and no readable line.
ZELOBJECTSDB_EXPORT TDraw Drawpostnet, Drawfim;

}  // namespace orv::TorvFirmBarCode
