// The graphic formats that use deflate, base64, BMP and ZIP. Unlike in BMP files elsewhere, rows
// are not padded, because the printers expect them so. The functions throw nothing but
// std::bad_alloc.
#pragma once

#include <string>

#include "driver/render/graphics/formats/bit_rows.h"

namespace thermdrv {

// DeflatedText: the rows as a zlib stream in base64, a colon and the text's CRC in hexadecimal.
std::string EncodeDeflatedText(const BitRows& picture);

// Encodes the format ZippedBitmap: an archive with the file "image.bmp", whose rows are stored from
// top to bottom.
std::string EncodeZippedBitmap(const BitRows& picture);

// Base64Bitmap: a BMP file in base64, each character in 16 bits.
std::string EncodeBase64Bitmap(const BitRows& picture);

}  // namespace thermdrv
