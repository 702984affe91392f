// Reads data for the catalogue from the driver's printer models in data/printers.
#pragma once

#include "driver/modeldb/compiler/source_text.h"

namespace orv::compiler {

struct TPrinterRows {
  // The rows of models.csv with the additional columns min_width, min_length, darkness_min,
  // darkness_max and darkness.
  std::vector<thermdrv::compiler::TableRow> Printers;
  // One row for each speed of a printer, with the columns name and speed.
  std::vector<thermdrv::compiler::TableRow> Speeds;
};

// Throws std::runtime_error.
TPrinterRows ReadPrinterRows(const std::filesystem::path& folder);

}  // namespace orv::compiler
