// Starts and ends the drawing library, after StartCommon and before StopCommon.
#pragma once

#include "orvdrawengr_export.h"

namespace orv {

// Registers the library's own shape classes. Every start needs its stop.
ORVDRAWENGR_EXPORT void StartDrawing();
ORVDRAWENGR_EXPORT void StopDrawing();

}  // namespace orv
