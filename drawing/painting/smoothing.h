// Curves, slanted lines and glyphs are smoothed on the screen and in previews. Upright lines stay
// sharp there, and nothing that goes to a printer is smoothed.
#pragma once

#include <QPainter>

#include "drawing/painting/device_caps.h"
#include "orvdrawengr_export.h"

namespace orv {

// Smooths what is drawn for as long as it lives. Make it after the pen is set and the canvas is
// turned: it centres lines of an odd width on their pixels, so that upright pieces between whole
// pixels stay sharp.
class ORVDRAWENGR_EXPORT TSmoothing {
 public:
  enum class TEdges {
    Any,
    Upright,  // a rectangle: needs smoothing only on a canvas that is turned off the axes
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
