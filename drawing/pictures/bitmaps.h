// Regions from images, and two images blended into one.
#pragma once

#include <QImage>
#include <QRegion>

#include "drawing/colors/color.h"

namespace orv {

// The pixels that don't have the colour. A tolerance is how much more of a channel still counts as
// the colour.
ORVDRAWENGR_EXPORT QRegion zwdCreateRegion(const QImage& image, TRgb color, uint8_t redTolerance,
                                           uint8_t greenTolerance, uint8_t blueTolerance);

// From the first image (alpha 0) to the second (alpha 1), with 24 bits a pixel. Throws Ezel when
// their sizes differ.
ORVDRAWENGR_EXPORT QImage zwdAlphaBlendBitmaps(const QImage& image1, const QImage& image2,
                                               double alpha);

}  // namespace orv
