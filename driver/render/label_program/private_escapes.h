// The records with which a label program requests the printer's abilities and then prints each
// element. A record has the number of a sub-function, which writes its results to the record.
#pragma once

#include <cstdint>

#include "driver/render/state/record_view.h"

namespace thermdrv {

struct DriverPdev;

inline constexpr uint16_t kAddPackedGraphic = 6116;

// Calls the handler of a sub-function. Most return 1 for success and 0 or -1 when they refuse;
// those that list something return the count. An unknown sub-function gives 0; a call outside
// private mode or after a failed write gives -1.
int32_t PrivateEscapeDispatch(DriverPdev& pdev, uint16_t subFunction, RecordView record);

}  // namespace thermdrv
