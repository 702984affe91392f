// The RFID tags that a model's printer can write, and the kinds of field on them.
#pragma once

#include <array>
#include <vector>

#include "driver/modeldb/database/model_source.h"
#include "driver/modeldb/model/model_records.h"

namespace thermdrv {

// Reads the model's tag types; the unused entries at the end are zeros.
std::array<RfidTagType, 25> LoadRfidDefinitions(const ModelSource& source);

std::vector<RfidFieldType> LoadRfidFieldTypes(const ModelSource& source);

}  // namespace thermdrv
