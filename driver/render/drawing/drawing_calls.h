// The entry points for drawing. Upright black lines, rectangles and boxes become elements, which
// are far shorter than pictures; the engine draws everything else on the band.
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
