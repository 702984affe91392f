// A dictionary coding: the first byte is a marker, which later introduces a length and a distance
// back into what came before. Some printers take pictures in it, and label programs send theirs so.
#pragma once

#include <string>

#include "driver/render/graphics/formats/bit_rows.h"

namespace thermdrv {

std::string PackLzData(Bytes data);

// The number of bytes unpacked. Stops at an item that is cut off, reaches before the output's start
// or does not fit.
size_t UnpackLzData(Bytes packed, std::span<uint8_t> output);

}  // namespace thermdrv
