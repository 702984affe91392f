// A program's drawing call, kept until the page is complete.
#pragma once

#include <memory>
#include <variant>

#include "platform/graphics/context/device_fonts.h"
#include "platform/graphics/device_context.h"
#include "platform/graphics/raster/region.h"

namespace platform {

struct RectFill {
  RECTL Rect;
  Brush Fill;
};

struct PathFill {
  FilledPath Area;
  Brush Fill;
};

struct Stroke {
  FilledPath Area;
  Pen Outline;
  std::optional<Brush> Fill;
};

struct PictureCopy {
  RECTL Target;
  Picture Source;
  Rop2 Mix;
};

struct TextOutput {
  Text Content;
  GlyphRun Run;
};

struct DrawingCall {
  std::variant<RectFill, PathFill, Stroke, PictureCopy, TextOutput> What;
  RECTL Bounds;  // contains all dots that may change, before clipping
  std::shared_ptr<const Region> Clip;
  // Whether the engine must execute the call itself. Otherwise the driver could replace it by a
  // line or box of the printer, which would be incorrect in this case.
  bool StaysOnBand = false;
};

}  // namespace platform
