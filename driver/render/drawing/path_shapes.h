// Divides a path into solid rectangles and boxes, which a printer can draw itself. These functions
// do not use a device context.
#pragma once

#include <cstdint>
#include <optional>
#include <vector>

#include "driver/render/state/rect.h"
#include "platform/graphics/driver_interface.h"

namespace thermdrv {

// A rectangle, given by its outer edges. It is an outline if Thickness is not 0, and solid
// otherwise.
struct PathShape {
  Rect Area;
  int32_t Thickness = 0;

  bool operator==(const PathShape&) const = default;
};
using PathShapes = std::vector<PathShape>;

// The shapes of a filled path; nullopt unless it consists of upright rectangles that do not
// overlap.
std::optional<PathShapes> FillShapes(const platform::PATHOBJ& path);

// The shapes of a stroked path; nullopt unless it consists of horizontal and vertical lines and the
// pen is solid with sharp corners.
std::optional<PathShapes> StrokeShapes(const platform::PATHOBJ& path,
                                       const platform::LINEATTRS& line,
                                       const platform::XFORMOBJ& penTransform);

// The areas that the outlines among the shapes enclose.
PathShapes Interiors(const PathShapes& shapes);

}  // namespace thermdrv
