// Functions that rotate and mirror images.
#pragma once

#include <QImage>

#include "drawing/colors/color.h"

namespace orv {

enum class TZWDeBitmapRotationstyle { brs0, brs90, brs180, brs270, brsHorMirror, brsVerMirror };

// Rotates the image by a quarter turn: clockwise for an `angle` of 90, not at all for 0, and
// counter-clockwise for any other one. A rotated image has 32 bits per pixel.
ORVDRAWENGR_EXPORT QImage RotateBitmap90(const QImage& image, int angle);

// Rotates the image clockwise by `angle` degrees. The result is large enough for all of it, and its
// corners have the colour `backColor`, or white for clNone.
ORVDRAWENGR_EXPORT QImage RotateBitmapAnyAngle(const QImage& image, int angle, TColor backColor);

ORVDRAWENGR_EXPORT QImage Rotation90(const QImage& image, TZWDeBitmapRotationstyle style);

}  // namespace orv
