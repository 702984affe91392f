// Makes a barcode record of a text and the settings of its barcode font.
#pragma once

#include <cstdint>
#include <string_view>
#include <vector>

#include "driver/modeldb/model/font_records.h"

namespace thermdrv {

struct FontSymbol {
  // Empty for more data than a record holds, and for Code 128 without all of the text.
  std::vector<uint8_t> Record;
  // On the page, in dots. Only a linear symbol's size is estimated; the others have 0.
  int32_t Width = 0;
  int32_t Height = 0;
};

struct FontSymbolOptions {
  int32_t FontHeight = 0;         // dots
  bool AddsGs1Marker = false;     // the printer begins GS1 data with FNC1 by itself
  bool HasFixedTextLine = false;  // its line of text does not grow with the module
};

FontSymbol BuildFontSymbol(const BarcodeFontRecord& font, std::string_view text,
                           const FontSymbolOptions& options);

}  // namespace thermdrv
