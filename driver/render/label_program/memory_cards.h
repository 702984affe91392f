// Converts slot numbers: a label program counts the printer's slots from the first memory card on.
#pragma once

#include <cstdint>

#include "driver/render/context/driver_pdev.h"
#include "driver/render/state/record_view.h"

namespace thermdrv {

int32_t FirstMemoryCardSlot(const DriverPdev& pdev);

// Converts the slot number in a record, the word after its length, to the printer's. The slot need
// not exist.
inline int32_t SlotOf(const DriverPdev& pdev, RecordView record) {
  return FirstMemoryCardSlot(pdev) + record.Short(2);
}

// The model's memory-card slot with this printer number, or null.
const MemoryCardSlot* FindCardSlot(const DriverPdev& pdev, int32_t slot);

}  // namespace thermdrv
