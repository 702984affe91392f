#include "common/units.h"

#include <cmath>

namespace orv {

int32_t ScreenPixelsPerInch = 0;
float CoordsPixelsPerMMConvertValue = 0;
float CoordsPixelsPerINCHConvertValue = 0;
float ScaleValue = 0;

namespace TzelUtils {

float FirmRoundToRes(int dotsPerMM, float length) {
  if (dotsPerMM <= 0) return length;
  const double resolution = dotsPerMM;
  return static_cast<float>(std::nearbyint(std::max(1.0, resolution * length)) / resolution);
}

}  // namespace TzelUtils
}  // namespace orv
