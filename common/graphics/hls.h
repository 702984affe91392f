// Colours by hue, luminance and saturation.
#pragma once

#include <QRgb>
#include <cstdint>

#include "zelcommon_export.h"

namespace orv {

struct THlsColor {
  uint16_t Hue = 0;         // 0 to 239
  uint16_t Luminance = 0;   // 0 to 240
  uint16_t Saturation = 0;  // 0 to 240

  bool operator==(const THlsColor&) const = default;
};

namespace TzelGraphicUtils {

// Remembers the last colour, so that runs of equal pixels are quick. Ignores alpha.
ZELCOMMON_EXPORT THlsColor RGBtoHLSRange(QRgb color);

}  // namespace TzelGraphicUtils
}  // namespace orv
