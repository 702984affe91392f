// The records by which a label program asks what the printer can do and then drives it element by
// element. Each has the number of a sub-function, and is answered in its own bytes.
#pragma once

#include <cstdint>

#include "driver/render/state/record_view.h"

namespace thermdrv {

struct DriverPdev;

inline constexpr uint16_t kAddPackedGraphic = 6116;

// Mostly 1 for done, and 0 or -1 for refused; lists answer their count. 0 for an unknown
// sub-function, -1 outside private mode and once a write has failed.
int32_t PrivateEscapeDispatch(DriverPdev& pdev, uint16_t subFunction, RecordView record);

}  // namespace thermdrv
