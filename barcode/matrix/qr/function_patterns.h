// Draws the finder, timing and other fixed patterns of a QR Code symbol.
#pragma once

#include "barcode/matrix/qr/symbol.h"

namespace barq::qr {

// An empty symbol: every module that is not part of a pattern is free for data.
Symbol DrawFunctionPatterns(int model, int version);

// Model 1 has groups of four fixed modules along the right and the lower edge. Tells whether one
// ends at this row or column.
bool IsEdgeGroupEnd(int side, int position);

}  // namespace barq::qr
