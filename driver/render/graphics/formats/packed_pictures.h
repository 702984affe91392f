// The graphic formats that use deflate, base64, BMP and ZIP. Unlike in BMP files elsewhere, rows
// are not padded, because the printers expect them so. The functions throw nothing but
// std::bad_alloc.
#pragma once

#include <string>

#include "driver/render/graphics/formats/bit_rows.h"

namespace thermdrv {

// DeflatedText: the rows as a zlib stream in base64, a colon and the text's CRC in hexadecimal.
std::string EncodeDeflatedText(const BitRows& picture);

// ZippedBitmap: an archive that holds "image.bmp", whose rows run from the top.
std::string EncodeZippedBitmap(const BitRows& picture);

// Base64Bitmap: a BMP file in base64, each character in 16 bits.
std::string EncodeBase64Bitmap(const BitRows& picture);

}  // namespace thermdrv
