// PCX pictures of one plane, in which a 0 bit is black.
#pragma once

#include <string>

#include "driver/render/graphics/formats/bit_rows.h"

namespace thermdrv {

inline constexpr size_t kPcxHeaderSize = 128;

// Writes a PCX file. `toldWidth` is the width in the header, which may be smaller than the rows'
// width.
std::string EncodePcx(const BitRows& picture, int toldWidth, bool bottomUp = false);

// Returns the memory in bytes that a picture needs in printers that store it as runs of bits.
size_t StoredRunSize(const BitRows& picture);
// The bytes of memory that a printer needs for each picture in addition to its rows.
inline constexpr size_t kStoredPictureOverhead = 25;

}  // namespace thermdrv
