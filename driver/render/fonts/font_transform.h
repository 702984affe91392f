// Converts the font size and direction that an application requests to those that the printer
// supports.
#pragma once

#include <cstdint>
#include <optional>

#include "driver/render/context/driver_pdev.h"
#include "platform/graphics/driver_interface.h"

namespace thermdrv {

// A scale factor in thousandths. Integers avoid rounding errors, so a size in whole dots stays
// whole.
class FontScale {
 public:
  static constexpr int64_t kOne = 1000;

  explicit FontScale(int64_t thousandths = kOne) : FThousandths(thousandths) {}
  // The smallest factor that scales `length` to at least `wanted`.
  static FontScale Reaching(int64_t wanted, int64_t length) {
    return FontScale((wanted * kOne + length - 1) / length);
  }

  int32_t Of(int64_t length) const { return static_cast<int32_t>(length * FThousandths / kOne); }
  int32_t Rounded() const { return static_cast<int32_t>((FThousandths + kOne / 2) / kOne); }
  float AsFloat() const { return static_cast<float>(FThousandths) / kOne; }

 private:
  int64_t FThousandths;
};

struct FontTransform {
  // Scales and rotates a vector from the face's coordinates to those of the page.
  platform::POINTL Apply(int32_t x, int32_t y) const;

  const DeviceFontMetrics& Face;
  const DeviceFont& Font;
  int32_t Divisor = 1;   // all lengths of the font are divided by it
  int32_t Rotation = 0;  // quarter turns to the left
  FontScale X, Y;
};

// The font face with this number, counted from 1, or null.
const DeviceFontMetrics* FindFace(const DriverPdev& pdev, uint32_t face);

// Query: the graphics engine measures fonts at a size of 1000, which must then work for fonts of
// fixed sizes too.
enum class FontUse { Output, Query };

// Returns nullopt, with the last error set, for an unknown face.
std::optional<FontTransform> ComputeFontTransform(DriverPdev& pdev, uint32_t face,
                                                  const platform::XFORMOBJ& toPage, FontUse use);

}  // namespace thermdrv
