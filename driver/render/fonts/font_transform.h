// A device font in the size and direction that the printer can give it.
#pragma once

#include <cstdint>
#include <optional>

#include "driver/render/context/driver_pdev.h"
#include "platform/graphics/driver_interface.h"

namespace thermdrv {

// A factor in thousandths, so that a size which the application gave in whole dots comes back
// whole.
class FontScale {
 public:
  static constexpr int64_t kOne = 1000;

  explicit FontScale(int64_t thousandths = kOne) : FThousandths(thousandths) {}
  // The smallest one that makes `length` at least `wanted`.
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
  // A vector of the face on the page.
  platform::POINTL Apply(int32_t x, int32_t y) const;

  const DeviceFontMetrics& Face;
  const DeviceFont& Font;
  int32_t Divisor = 1;   // of all of the font's lengths
  int32_t Rotation = 0;  // quarter turns to the left
  FontScale X, Y;
};

// The face with the number, counted from 1, or null.
const DeviceFontMetrics* FindFace(const DriverPdev& pdev, uint32_t face);

// The engine measures a font at a size of 1000, which even one of fixed sizes must then have.
enum class FontUse { Output, Query };

// Nothing, with the last error set, for an unknown face.
std::optional<FontTransform> ComputeFontTransform(DriverPdev& pdev, uint32_t face,
                                                  const platform::XFORMOBJ& toPage, FontUse use);

}  // namespace thermdrv
