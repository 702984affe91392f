// The output device for which a shape is painted. Without one, and with the defaults, it is the
// screen.
#pragma once

#include <cstdint>

namespace orv {

struct TzelDeviceCapsInfo {
  int32_t Technology = 1;  // as the device reports it; 1 is a display
  int32_t LogPixelsX = 0;  // pixels an inch
  int32_t LogPixelsY = 0;
  int32_t BitsPixel = 0;  // in each plane
  int32_t Planes = 1;
  int32_t RasterCaps = 0;
  // A label is drawn on a printer of the system. The printing then turns it, not each shape.
  bool IsGDIPrinting = false;
  double CorrectionFactorX = 1;
  double CorrectionFactorY = 1;
};

}  // namespace orv
