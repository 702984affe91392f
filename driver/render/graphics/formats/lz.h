// A dictionary compression (LZ). The first byte defines a marker; wherever the marker follows, it
// introduces a length and a distance back into the earlier output. Some printers take pictures in
// this format, and label programs send their pictures to the driver in it.
#pragma once

#include <string>

#include "driver/render/graphics/formats/bit_rows.h"

namespace thermdrv {

std::string PackLzData(Bytes data);

// Returns the number of bytes unpacked. Stops at the first item that is truncated, refers to data
// before the output's start or does not fit.
size_t UnpackLzData(Bytes packed, std::span<uint8_t> output);

}  // namespace thermdrv
