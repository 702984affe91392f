// Decodes the printers' graphic formats as a printer would. It shares no code with the encoders.
#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "driver/render/graphics/formats/graphic_format.h"

namespace thermdrv::testing {

// The rows of a picture as strings of '0' and '1'.
using Dots = std::vector<std::string>;

std::string BitsOf(std::string_view bytes);

// The size that the commands around the data state.
struct CellShape {
  int Width, Height, Stride;
};

// Decodes the data. The rows may be longer than the cell is wide. Both functions throw when the
// data violates the format.
Dots DecodeGraphic(GraphicFormat format, std::string_view data, const CellShape& shape);
Dots DecodePcx(std::string_view data);

}  // namespace thermdrv::testing
