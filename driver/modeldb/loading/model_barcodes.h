// The symbologies that a model's printer draws by itself.
#pragma once

#include <string>
#include <vector>

#include "driver/modeldb/database/model_source.h"
#include "driver/modeldb/model/model_records.h"

namespace thermdrv {

struct PrinterModel;

// Reads all barcode types of the section; its value "BarcodeNum" is their count.
std::vector<ModelBarcode> LoadModelBarcodes(const std::string& section, const ModelSource& source);

// The model's first definition of a barcode type, or null.
const ModelBarcode* FindModelBarcode(const PrinterModel* model, int type);

}  // namespace thermdrv
