// Reads the capabilities of a model, its default settings and its barcodes, slots and tags.
#pragma once

#include <cstdint>
#include <string>

#include "driver/modeldb/model/printer_model.h"

namespace thermdrv {

// Capabilities of the model that the printer's settings override; -1 keeps the model's value.
struct PrinterOverrides {
  int32_t UseVector = -1;
  int32_t SubstLines = -1;
  int32_t NumZeros = -1;
  int32_t SpoolMode = -1;
  int32_t OptimizeTextOutput = -1;
};

// False when the printer's stocks cannot be read, and for a block of an older kind, of which only
// the memory-card slots are loaded.
bool LoadModelRecord(PrinterModel& model, int block, const PrinterOverrides& overrides);

std::vector<std::string> LoadPictureList(const std::string& section, int block);

}  // namespace thermdrv
