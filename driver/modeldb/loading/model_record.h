// Reads what a model can do, its default settings and its barcodes, slots and tags.
#pragma once

#include <cstdint>
#include <string>

#include "driver/modeldb/model/printer_model.h"

namespace thermdrv {

// What a printer's own settings say about its model; -1 leaves it to the model.
struct PrinterOverrides {
  int32_t UseVector = -1;
  int32_t SubstLines = -1;
  int32_t NumZeros = -1;
  int32_t SpoolMode = -1;
  int32_t OptimizeTextOutput = -1;
};

// False for a block of an older kind, which has no more than its memory-card slots, and when the
// printer's stocks cannot be read.
bool LoadModelRecord(PrinterModel& model, int block, const PrinterOverrides& overrides);

std::vector<std::string> LoadPictureList(const std::string& section, int block);

}  // namespace thermdrv
