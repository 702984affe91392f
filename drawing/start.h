// Starts and ends the drawing library, after StartCommon and before StopCommon.
//
// The library is built in layers of folders, from the bottom up:
//   geometry, colors, changes (batches and observers), properties (published by name), xml, fonts
//   styles (the pen, brush, gradient and font of a shape), painting, pictures
//   shapes and containers; beside them controls, the widgets that paint themselves
//   surface, then editor, then layer_manager
#pragma once

#include "orvdrawengr_export.h"

namespace orv {

// Registers the library's own shape classes. Each call needs a matching StopDrawing.
ORVDRAWENGR_EXPORT void StartDrawing();
ORVDRAWENGR_EXPORT void StopDrawing();

}  // namespace orv
