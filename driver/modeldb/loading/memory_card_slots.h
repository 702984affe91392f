// Loads the memory-card slots in which a printer keeps formats, fonts and graphics.
#pragma once

#include <cstdint>
#include <string_view>

#include "driver/modeldb/database/model_source.h"
#include "driver/modeldb/model/model_records.h"

namespace thermdrv {

// Converts a size written in kilobytes to bytes.
int32_t ParseCardSize(std::string_view kilobytes);

// Reads a slot, counted from 0, from the section "MemoryCards" and the build settings.
MemoryCardSlot LoadMemoryCardSlot(int index, const ModelSource& source);

}  // namespace thermdrv
