// Which tool libraries a printer has. Its model names them, and installing copies them to its data.
#pragma once

#include <string>
#include <vector>

#include "driver/ui/printer/model_loading.h"

namespace thermui {

struct ToolEntry {
  std::string Library;  // the base of its file name
  std::string Parameter;
};

// Returns a result code.
uint32_t CopyToolInfo(const PrinterModel& model);

std::vector<ToolEntry> ReadToolEntries(platform::Handle printer);

}  // namespace thermui
