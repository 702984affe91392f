// Reduces a picture to black and white.
#pragma once

#include "drawing/pictures/picture_holder.h"

namespace orv {

// Dithers by the brightness of the pixels and ignores alpha. The result has one bit per pixel and
// the colour table black, white. Pure black and pure white never change, so that a photograph
// leaves no stray dots in the lines and blank areas beside it.
ORVDRAWENGR_EXPORT QImage Dither(const QImage& image, TDitherMode mode);

}  // namespace orv
