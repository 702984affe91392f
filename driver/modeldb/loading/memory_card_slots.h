// Where a model's printer keeps formats, fonts and graphics.
#pragma once

#include <cstdint>
#include <string_view>

#include "driver/modeldb/database/model_source.h"
#include "driver/modeldb/model/model_records.h"

namespace thermdrv {

// The bytes of a size that is written in kilobytes.
int32_t ParseCardSize(std::string_view kilobytes);

// The slot, counted from 0, as the section "MemoryCards" and the build settings have it.
MemoryCardSlot LoadMemoryCardSlot(int index, const ModelSource& source);

}  // namespace thermdrv
