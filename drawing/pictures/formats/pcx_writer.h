// Writes PCX pictures, which Qt does not know.
#pragma once

#include <QImage>

#include "orvdrawengr_export.h"

namespace orv {

// Writes the image with 8 bits per pixel and a palette. Throws EInvalidGraphic for an empty image,
// and for one with more than 65534 pixels on a side.
ORVDRAWENGR_EXPORT QByteArray WritePcx(const QImage& image);

}  // namespace orv
