// Turned and mirrored images.
#pragma once

#include <QImage>

#include "drawing/colors/color.h"

namespace orv {

enum class TZWDeBitmapRotationstyle { brs0, brs90, brs180, brs270, brsHorMirror, brsVerMirror };

// A quarter turn, clockwise for 90 and counter-clockwise for every other angle but 0. The result
// has 32 bits a pixel.
ORVDRAWENGR_EXPORT QImage RotateBitmap90(const QImage& image, int angle);

// Turned clockwise by any number of degrees and as large as that needs. clNone leaves the corners
// white.
ORVDRAWENGR_EXPORT QImage RotateBitmapAnyAngle(const QImage& image, int angle, TColor backColor);

ORVDRAWENGR_EXPORT QImage Rotation90(const QImage& image, TZWDeBitmapRotationstyle style);

}  // namespace orv
