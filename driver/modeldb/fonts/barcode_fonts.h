// Fonts that represent a barcode. When an application writes a text in such a font, the text is
// printed as a barcode with the settings of the font.
#pragma once

#include <string>
#include <vector>

#include "driver/modeldb/model/printer_model.h"

namespace thermdrv {

struct BarcodeFontSet {
  std::vector<DeviceFont> Fonts;
  std::vector<BarcodeFontRecord> Records;  // one for each font
};

// Loads the barcode fonts from the printer's settings, else from the file beside the driver's data
// file.
BarcodeFontSet LoadBarcodeFonts(const PrinterModel& model);

// Loads barcode fonts from the "BARFONT" sections of a text file.
BarcodeFontSet LoadBarcodeFontFile(const std::string& path);
}  // namespace thermdrv
