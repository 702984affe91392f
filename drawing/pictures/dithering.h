// Reduces a picture to black and white.
#pragma once

#include <QImage>

#include "orvdrawengr_export.h"

namespace orv {

// By Burkes' error diffusion of the pixels' brightness; alpha is ignored. The result has one bit a
// pixel and the colours black and white, in this order. Pure black and pure white never change, so
// that a photograph leaves no stray dots in the lines and blank areas beside it.
ORVDRAWENGR_EXPORT QImage DitherBurkes(const QImage& image);

}  // namespace orv
