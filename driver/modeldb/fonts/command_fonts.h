// Fonts that stand for commands: whatever an application writes in one goes to the printer as it
// is, between the font's prefix and suffix.
#pragma once

#include <string>
#include <vector>

#include "driver/modeldb/model/printer_model.h"

namespace thermdrv {

struct CommandFontSet {
  std::vector<DeviceFont> Fonts;
  std::vector<CommandFontRecord> Records;  // one for each font
};

// Those of the printer's own settings, else those of the file beside its driver's data file.
CommandFontSet LoadCommandFonts(const PrinterModel& model);

// The "COMMAND_FONT" sections of a text file.
CommandFontSet LoadCommandFontFile(const std::string& path);
}  // namespace thermdrv
