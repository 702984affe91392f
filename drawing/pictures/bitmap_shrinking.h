// Makes images smaller without losing thin dark lines, such as those of barcodes and drawings.
#pragma once

#include <QImage>

#include "orvdrawengr_export.h"

namespace orv {

// Each pixel of the result is the bitwise AND of the pixels that it replaces, so black wins. The
// image is never enlarged.
ORVDRAWENGR_EXPORT QImage ShrinkKeepingBlack(const QImage& image, QSize size);

}  // namespace orv
