// The screen's resolution and the conversion factors that follow from it.
// StartCommon sets them once; from then on they are constant.
#pragma once

#include <cstdint>
#include <numbers>

#include "zelcommon_export.h"

namespace orv {

ZELCOMMON_EXPORT extern int32_t ScreenPixelsPerInch;
ZELCOMMON_EXPORT extern float CoordsPixelsPerMMConvertValue;
ZELCOMMON_EXPORT extern float CoordsPixelsPerINCHConvertValue;
ZELCOMMON_EXPORT extern float ScaleValue;  // relative to a screen of 96 pixels per inch

inline constexpr double PiRadian = std::numbers::pi / 180;
inline constexpr double PtMMConvertValue = 72 / 25.4;  // points per millimetre

namespace TzelUtils {

// A length in millimetres as whole dots of a printer with `dotsPerMM`, never less than one dot.
ZELCOMMON_EXPORT float FirmRoundToRes(int dotsPerMM, float length);
// Deleted because swapped arguments would otherwise be converted silently.
float FirmRoundToRes(float length, int dotsPerMM) = delete;

}  // namespace TzelUtils
}  // namespace orv
