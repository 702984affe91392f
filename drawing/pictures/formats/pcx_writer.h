// Writes PCX pictures, which Qt does not know.
#pragma once

#include <QImage>

#include "orvdrawengr_export.h"

namespace orv {

// With 8 bits a pixel and a palette. Throws EInvalidGraphic for an image that is empty or has a
// side that the format cannot tell.
ORVDRAWENGR_EXPORT QByteArray WritePcx(const QImage& image);

}  // namespace orv
