// The symbologies that a model's printer draws by itself.
#pragma once

#include <string>
#include <vector>

#include "driver/modeldb/database/model_source.h"
#include "driver/modeldb/model/model_records.h"

namespace thermdrv {

struct PrinterModel;

// As many as the section's "BarcodeNum" tells.
std::vector<ModelBarcode> LoadModelBarcodes(const std::string& section, const ModelSource& source);

// The first definition of a type, or null.
const ModelBarcode* FindModelBarcode(const PrinterModel* model, int type);

}  // namespace thermdrv
