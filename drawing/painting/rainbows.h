// Fills with the colours of the rainbow in six bands, from red over green and blue to red.
#pragma once

#include <array>

#include "drawing/colors/color.h"
#include "drawing/geometry/rects.h"

class QPainter;

namespace orv {

inline constexpr std::array<TColor, 7> zwdRainbowColors{
    TColor{0x0000FF}, TColor{0x00FFFF}, TColor{0x00FF00}, TColor{0xFFFF00},
    TColor{0xFF0000}, TColor{0xFF00FF}, TColor{0x0000FF}};

ORVDRAWENGR_EXPORT void zwdFillVerticalRainbow(QPainter& painter, const TRect& rect, bool reverse);
ORVDRAWENGR_EXPORT void zwdFillHorizontalRainbow(QPainter& painter, const TRect& rect,
                                                 bool reverse);

// Paints bands that fade to `color`: towards the top with `toBottom`, otherwise towards the bottom.
ORVDRAWENGR_EXPORT void zwdFillVerticalExRainbow(QPainter& painter, const TRect& rect, TColor color,
                                                 bool reverse, bool toBottom);
ORVDRAWENGR_EXPORT void zwdFillHorizontalExRainbow(QPainter& painter, const TRect& rect,
                                                   TColor color, bool reverse, bool toBottom);

}  // namespace orv
