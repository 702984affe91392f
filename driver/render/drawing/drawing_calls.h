// The driver's functions for drawing. Horizontal and vertical black lines, rectangles and boxes
// become elements, which are much shorter than pictures. Everything else is drawn on the band by
// the engine.
#pragma once

#include "platform/graphics/driver_interface.h"

namespace thermdrv {

platform::LineToCall DrvLineTo;
platform::StrokePathCall DrvStrokePath;
platform::FillPathCall DrvFillPath;
platform::StrokeAndFillPathCall DrvStrokeAndFillPath;
platform::PaintCall DrvPaint;
platform::BitBltCall DrvBitBlt;
platform::CopyBitsCall DrvCopyBits;
platform::StretchBltCall DrvStretchBlt;

}  // namespace thermdrv
