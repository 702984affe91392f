// A label program numbers the printer's slots from its first memory card on.
#pragma once

#include <cstdint>

#include "driver/render/context/driver_pdev.h"
#include "driver/render/state/record_view.h"

namespace thermdrv {

int32_t FirstMemoryCardSlot(const DriverPdev& pdev);

// The printer's number of the slot that a record names after its length. It need not exist.
inline int32_t SlotOf(const DriverPdev& pdev, RecordView record) {
  return FirstMemoryCardSlot(pdev) + record.Short(2);
}

// The model's slot with the printer's number, or null.
const MemoryCardSlot* FindCardSlot(const DriverPdev& pdev, int32_t slot);

}  // namespace thermdrv
