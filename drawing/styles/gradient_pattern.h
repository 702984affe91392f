// The small pattern image that a shape's gradient stretches over its rectangle.
#pragma once

#include <QImage>
#include <array>

#include "drawing/colors/color.h"

namespace orv {

enum class TZWDeShapeGradientStyle : uint8_t {
  zwdgsNone,
  zwdgsRadialC,
  zwdgsRadialT,
  zwdgsRadialB,
  zwdgsRadialL,
  zwdgsRadialR,
  zwdgsRadialTL,
  zwdgsRadialTR,
  zwdgsRadialBL,
  zwdgsRadialBR,
  zwdgsLinearH,
  zwdgsLinearV,
  zwdgsReflectedH,
  zwdgsReflectedV,
  zwdgsDiagonalLF,
  zwdgsDiagonalLB,
  zwdgsDiagonalRF,
  zwdgsDiagonalRB,
  zwdgsArrowL,
  zwdgsArrowR,
  zwdgsArrowU,
  zwdgsArrowD,
  zwdgsDiamond,
  zwdgsButterfly
};

using TZWDeGradientColors = std::array<TRgb, 256>;

// The colour ramp from `begin` to `end`. `shift` and `rotation` lie between -100 and 100: the shift
// moves the colour balance, the rotation the place where the ramp turns back.
ORVDRAWENGR_EXPORT TZWDeGradientColors GradientColors(TRgb begin, TRgb end, int shift,
                                                      int rotation);

// Returns a null image for zwdgsNone.
ORVDRAWENGR_EXPORT QImage GradientPattern(TZWDeShapeGradientStyle style,
                                          const TZWDeGradientColors& colors);

}  // namespace orv
