// The slider of the gamma correction is logarithmic, with the gamma 1 in its middle.
#pragma once

#include <algorithm>
#include <cmath>

namespace orv {

inline constexpr int kLastGammaPosition = 1000;

// The gamma for a position of the slider: from 10 at position 0 down to 0.
inline float GammaOfPosition(int position) {
  const double hundredths =
      std::round(333.3333 * std::log10(std::max(0.01, position / 100.0)) + 666.6666);
  return static_cast<float>((1000 - hundredths) / 100);
}

inline int PositionOfGamma(float gamma) {
  const double position = std::pow(10, (100.0 * gamma - 1666.66) / -333.3333) / 100;
  // A stored gamma may be any number. NaN fails this comparison too.
  return position < kLastGammaPosition ? static_cast<int>(std::lround(position))
                                       : kLastGammaPosition;
}

}  // namespace orv
