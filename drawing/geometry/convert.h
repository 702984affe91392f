// Conversions of numbers, points and rectangles: between millimetres, internal units and font
// points, and between reals and whole pixels.
#pragma once

#include "drawing/geometry/rects.h"
#include "drawing/geometry/rounding.h"

namespace orv::TZWDeUtils {

inline TPointF MMToInternalUnits(TPointF p) {
  return p.MMToInternalUnits(), p;
}
inline TRectF MMToInternalUnits(TRectF r) {
  return r.MMToInternalUnits(), r;
}
inline TPointF InternalUnitsToMM(TPointF p) {
  return p.InternalUnitsToMM(), p;
}
inline TRectF InternalUnitsToMM(TRectF r) {
  return r.InternalUnitsToMM(), r;
}

inline int32_t MMToFontPoints(float mm) {
  return Round(
      static_cast<float>(mm * double{CoordsPixelsPerMMConvertValue} / ScreenPixelsPerInch * 72));
}
inline float FontPointsToMM(int32_t points) {
  return static_cast<float>(points / double{CoordsPixelsPerMMConvertValue} * ScreenPixelsPerInch /
                            72);
}

inline TPoint Point(TPointF p) {
  return {RoundToEven(p.x), RoundToEven(p.y)};
}

inline TRect Rect(const TRectF& r) {
  return {RoundToEven(r.Left), RoundToEven(r.Top), RoundToEven(r.Right), RoundToEven(r.Bottom)};
}
inline TRectF Rect(const TRect& r) {
  return {r.Left, r.Top, r.Right, r.Bottom};
}

inline TRect RectFloorRound(const TRectF& r) {
  const auto floor = [](float value) { return RoundToEven(std::floor(value)); };
  return {floor(r.Left), floor(r.Top), floor(r.Right), floor(r.Bottom)};
}

// Returns whether both the width and the height are too small to be visible.
inline bool RectIsNearEmpty(const TRectF& r) {
  return r.Width() <= 0.011f && r.Height() <= 0.011f;
}

// Both coordinates rounded to 10^digit, halves to even; digit lies between -37 and 37.
inline TPointF RoundTo(TPointF p, int digit) {
  const double unit = std::pow(10.0, digit);
  return {std::nearbyint(p.x / unit) * unit, std::nearbyint(p.y / unit) * unit};
}

}  // namespace orv::TZWDeUtils
