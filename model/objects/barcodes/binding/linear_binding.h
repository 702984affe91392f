// Has the library encode a linear symbol, and draws it. After a result other than 0 the bitmap is
// as it was.
#pragma once

#include "model/objects/barcodes/binding/linear_drawing.h"

namespace orv::TorvFirmBarCode {

using TDraw = TorvBarCodeResult(const QString& code, TBarcodeBitmap& bitmap, TDrawData data);

// These have no lower bearer bar.
ZELOBJECTSDB_EXPORT TDraw DrawEan8, Drawean13, Drawupca, Drawupce, Drawupce0;
ZELOBJECTSDB_EXPORT TDraw Drawadd2, Drawadd5, Drawean128, Drawc128, Drawc93;
// These use BigBarSize. DrawPZN is Code 39 with a higher line.
ZELOBJECTSDB_EXPORT TDraw Drawc39, Drawc39full, DrawPZN, Drawcoda, Draw25inter, Drawmsi,
    Drawplessey, Drawdbp;
// Their bars are in dots of a printer with DPMM, and so is the height of POSTNET. They have no
// bearer bars and no line.
ZELOBJECTSDB_EXPORT TDraw Drawpostnet, Drawfim;

}  // namespace orv::TorvFirmBarCode
