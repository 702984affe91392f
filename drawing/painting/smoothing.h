// Antialiasing. Curves, slanted lines and glyphs are smoothed on the screen and in previews.
// Horizontal and vertical lines stay sharp there, and nothing that goes to a printer is smoothed.
#pragma once

#include <QPainter>

#include "drawing/painting/device_caps.h"
#include "orvdrawengr_export.h"

namespace orv {

// A guard that turns antialiasing on or off, as the device needs it, while it lives. Create it
// after the pen is set and the canvas is rotated: it shifts lines of an odd width by half a pixel,
// so that horizontal and vertical ones stay sharp.
class ORVDRAWENGR_EXPORT TSmoothing {
 public:
  enum class TEdges {
    Any,
    Upright,  // a rectangle: smoothed only on a canvas that is rotated off the axes
  };

  TSmoothing(QPainter& canvas, const TzelDeviceCapsInfo* device, TEdges edges = TEdges::Any);
  TSmoothing(const TSmoothing&) = delete;
  TSmoothing& operator=(const TSmoothing&) = delete;
  ~TSmoothing();

 private:
  QPainter& FCanvas;
  QPainter::RenderHints FSwitchedHints;
  std::optional<QTransform> FUnshifted;
};

}  // namespace orv
