// Fonts that represent printer commands. When an application writes a text in such a font, the text
// is sent to the printer unchanged, between the font's prefix and suffix.
#pragma once

#include <string>
#include <vector>

#include "driver/modeldb/model/printer_model.h"

namespace thermdrv {

struct CommandFontSet {
  std::vector<DeviceFont> Fonts;
  std::vector<CommandFontRecord> Records;  // one for each font
};

// Loads the command fonts from the printer's settings, else from the file beside the driver's data
// file.
CommandFontSet LoadCommandFonts(const PrinterModel& model);

// Loads command fonts from the "COMMAND_FONT" sections of a text file.
CommandFontSet LoadCommandFontFile(const std::string& path);
}  // namespace thermdrv
