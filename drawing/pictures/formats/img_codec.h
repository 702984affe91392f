// Reads and writes monochrome GEM raster images ("IMG") and their hexadecimal text form. A set bit
// is black in the file. A decoded image has the colour table black, white.
#pragma once

#include <QByteArray>
#include <QImage>

#include "drawing/pictures/formats/graphic.h"

namespace orv {

class EImgException : public EInvalidGraphic {
 public:
  using EInvalidGraphic::EInvalidGraphic;
};

// Decodes an IMG file. Throws EImgException for one without a size. Files with several colour
// planes give a null image. Pixels that are missing at the end of the data stay black.
ORVDRAWENGR_EXPORT QImage DecodeImg(QByteArrayView file);

// Encodes an image as an IMG file. Throws EImgException unless the image has one bit per pixel.
ORVDRAWENGR_EXPORT QByteArray EncodeImg(const QImage& image);

// Converts an IMG file, without its first twelve bytes, to hexadecimal digits, 80 per line.
ORVDRAWENGR_EXPORT QByteArray ImgToText(QByteArrayView file);
// Converts the hexadecimal text back to an IMG file and skips everything but digits. Throws
// EImgException for a text without a size.
ORVDRAWENGR_EXPORT QByteArray TextToImg(QByteArrayView text);

}  // namespace orv
