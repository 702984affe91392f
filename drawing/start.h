// Starts and ends the drawing library, after StartCommon and before StopCommon.
//
// The library is built in layers, a folder each. At the bottom: geometry, colors, changes (batches,
// and who hears of changes), properties (what a class publishes by name), xml and fonts. On them:
// styles (pen, brush, gradient and font of a shape), painting and pictures. On these, beside each
// other: shapes with containers, and controls, the base of what paints itself in a window. On top:
// surface, on that the editor, and on that layer_manager.
#pragma once

#include "orvdrawengr_export.h"

namespace orv {

// Registers the library's own shape classes. Each call needs a matching StopDrawing.
ORVDRAWENGR_EXPORT void StartDrawing();
ORVDRAWENGR_EXPORT void StopDrawing();

}  // namespace orv
