// PCX pictures of one plane, in which a 0 bit is black.
#pragma once

#include <string>

#include "driver/render/graphics/formats/bit_rows.h"

namespace thermdrv {

inline constexpr size_t kPcxHeaderSize = 128;

// The header may tell a smaller width than the rows have.
std::string EncodePcx(const BitRows& picture, int toldWidth, bool bottomUp = false);

// What a picture takes in printers that store it as runs of bits.
size_t StoredRunSize(const BitRows& picture);
// What those and other printers need beside the rows.
inline constexpr size_t kStoredPictureOverhead = 25;

}  // namespace thermdrv
