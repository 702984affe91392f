// Rounds real numbers, and scales integers.
#pragma once

#include <algorithm>
#include <cmath>
#include <cstdint>

namespace orv {

// The nearest whole number, halves to even, and 0 for NaN. Results are limited to less than 2^30,
// so that the difference of two of them does not overflow.
inline int32_t RoundToEven(double value) {
  constexpr double kLimit = (1 << 30) - 1;
  if (std::isnan(value)) return 0;
  return static_cast<int32_t>(std::lrint(std::clamp(value, -kLimit, kLimit)));
}

// a * b / c without overflow of the product, rounded with halves away from zero. c must not be 0.
constexpr int32_t MulDiv(int32_t a, int32_t b, int32_t c) {
  const int64_t product = int64_t{a} * b;
  const int64_t half = (c < 0 ? -int64_t{c} : int64_t{c}) / 2;
  return static_cast<int32_t>((product < 0 ? product - half : product + half) / c);
}

namespace TZWDeUtils {

// Returns floor(value), plus 1 if the digits behind the decimal point are at least a half, also for
// a negative value: 2.5 becomes 3, -1.3 becomes -2, and -1.7 becomes -1.
inline int32_t Round(float value) {
  const int32_t below = RoundToEven(std::floor(value));
  return std::abs(value - std::trunc(value)) >= 0.5f ? below + 1 : below;
}

// Rounds up, in spite of its name.
inline int64_t IntRound(float value) {
  return RoundToEven(std::ceil(value));
}

// Returns the remainder of the integer part of `value`, plus its fraction. For example, 725.5 and
// 360 result in 5.5.
inline float RealMod(float value, int32_t divisor) {
  return static_cast<float>(std::fmod(std::trunc(value), divisor) + (value - std::trunc(value)));
}

// Convert fixed-point numbers with 16 fractional bits, which font tables contain.
constexpr double FixToFloat(int32_t fixed) {
  return fixed / 65536.0;
}
inline int32_t FloatToFixed(double value) {
  return static_cast<int32_t>(
      std::clamp(std::nearbyint(value * 65536.0), -2147483648.0, 2147483647.0));
}

}  // namespace TZWDeUtils
}  // namespace orv
