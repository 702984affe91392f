// Reads and writes monochrome GEM raster images ("IMG") and their hexadecimal text form.
// In the file a set bit is black. An image read from it has the colours black and white, in this
// order.
#pragma once

#include <QByteArray>
#include <QImage>

#include "drawing/pictures/formats/graphic.h"

namespace orv {

class EImgException : public EInvalidGraphic {
 public:
  using EInvalidGraphic::EInvalidGraphic;
};

// Throws EImgException for a file without a size. Files of several colour planes give no image.
// What the data does not reach stays black.
ORVDRAWENGR_EXPORT QImage DecodeImg(QByteArrayView file);

// Throws EImgException when the image has not one bit per pixel.
ORVDRAWENGR_EXPORT QByteArray EncodeImg(const QImage& image);

// The file without its first twelve bytes as hexadecimal digits, 80 a line.
ORVDRAWENGR_EXPORT QByteArray ImgToText(QByteArrayView file);
// Skips everything but digits. Throws EImgException for a text without a size.
ORVDRAWENGR_EXPORT QByteArray TextToImg(QByteArrayView text);

}  // namespace orv
