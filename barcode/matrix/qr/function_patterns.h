// Draws the finder, timing and other fixed patterns of a QR Code symbol.
#pragma once

#include "barcode/matrix/qr/symbol.h"

namespace barq::qr {

// An empty symbol: every module that is not part of a pattern is free for data.
Symbol DrawFunctionPatterns(int model, int version);

// Returns whether a group of fixed modules ends at this row or column. Model 1 has groups of four
// such modules along the right and lower edges.
bool IsEdgeGroupEnd(int side, int position);

}  // namespace barq::qr
