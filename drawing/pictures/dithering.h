// Reduces a picture to black and white.
#pragma once

#include "drawing/pictures/picture_holder.h"

namespace orv {

// By the pixels' brightness; alpha is ignored. The result has one bit a pixel and the colours black
// and white, in this order. Pure black and pure white never change, so that a photograph leaves no
// stray dots in the lines and blank areas beside it.
ORVDRAWENGR_EXPORT QImage Dither(const QImage& image, TDitherMode mode);

}  // namespace orv
