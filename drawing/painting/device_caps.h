// The output device for which a shape is painted. A null pointer or default values mean the screen.
#pragma once

#include <cstdint>

namespace orv {

struct TzelDeviceCapsInfo {
  static constexpr int32_t kRasterDisplay = 1;
  static constexpr int32_t kRasterPrinter = 2;

  // The kind of device. It is kRasterPrinter for a picture that is rendered to be sent to a
  // printer.
  int32_t Technology = kRasterDisplay;
  int32_t LogPixelsX = 0;  // pixels an inch
  int32_t LogPixelsY = 0;
  int32_t BitsPixel = 0;  // bits per pixel in each plane
  int32_t Planes = 1;
  int32_t RasterCaps = 0;
  // Whether a label is drawn on a printer of the system. The whole page is rotated then, not each
  // shape.
  bool IsGDIPrinting = false;
  double CorrectionFactorX = 1;
  double CorrectionFactorY = 1;
};

// Whether a shape is painted for the screen; previews count as that.
inline bool IsScreen(const TzelDeviceCapsInfo* device) {
  return !device ||
         (device->Technology == TzelDeviceCapsInfo::kRasterDisplay && !device->IsGDIPrinting);
}

}  // namespace orv
