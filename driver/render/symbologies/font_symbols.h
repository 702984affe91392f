// Builds a barcode record from a text and the settings of its barcode font.
#pragma once

#include <cstdint>
#include <string_view>
#include <vector>

#include "driver/modeldb/model/font_records.h"

namespace thermdrv {

struct FontSymbol {
  // The record is empty if the data is too long for it, or if Code 128 cannot encode all of the
  // data.
  std::vector<uint8_t> Record;
  // The symbol's estimated size on the page, in dots; 0 for all but linear symbols.
  int32_t Width = 0;
  int32_t Height = 0;
};

struct FontSymbolOptions {
  int32_t FontHeight = 0;         // dots
  bool AddsGs1Marker = false;     // the printer itself puts FNC1 in front of GS1 data
  bool HasFixedTextLine = false;  // the human-readable line has one size for all module widths
};

FontSymbol BuildFontSymbol(const BarcodeFontRecord& font, std::string_view text,
                           const FontSymbolOptions& options);

}  // namespace thermdrv
