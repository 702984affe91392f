// Finds a printer's tool libraries. The model names them; the printer's installation copies their
// names to the printer's data.
#pragma once

#include <string>
#include <vector>

#include "driver/ui/printer/model_loading.h"

namespace thermui {

struct ToolEntry {
  std::string Library;  // the file name without its extension
  std::string Parameter;
};

// Copies the names from the model to the printer's data. Returns an error code.
uint32_t CopyToolInfo(const PrinterModel& model);

std::vector<ToolEntry> ReadToolEntries(platform::Handle printer);

}  // namespace thermui
