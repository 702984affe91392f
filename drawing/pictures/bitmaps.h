// Creates regions from images, and blends two images into one.
#pragma once

#include <QImage>
#include <QRegion>

#include "drawing/colors/color.h"

namespace orv {

// The region of all pixels that don't have the given colour. A channel that exceeds the colour's by
// up to its tolerance still counts as equal.
ORVDRAWENGR_EXPORT QRegion zwdCreateRegion(const QImage& image, TRgb color, uint8_t redTolerance,
                                           uint8_t greenTolerance, uint8_t blueTolerance);

// Blends two images: `alpha` 0 gives the first one, 1 the second. The result has 24 bits per pixel.
// Throws Ezel when their sizes differ.
ORVDRAWENGR_EXPORT QImage zwdAlphaBlendBitmaps(const QImage& image1, const QImage& image2,
                                               double alpha);

}  // namespace orv
