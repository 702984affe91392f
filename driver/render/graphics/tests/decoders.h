// Reads the printers' graphic formats as a printer would, sharing no code with the encoders.
#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "driver/render/graphics/formats/graphic_format.h"

namespace thermdrv::testing {

// A string of '0' and '1' for each row.
using Dots = std::vector<std::string>;

std::string BitsOf(std::string_view bytes);

// The size that the commands around the data give to the printer.
struct CellShape {
  int Width, Height, Stride;
};

// The decoded rows may be longer than the cell is wide. Both functions throw when the data breaks
// the format's rules.
Dots DecodeGraphic(GraphicFormat format, std::string_view data, const CellShape& shape);
Dots DecodePcx(std::string_view data);

}  // namespace thermdrv::testing
