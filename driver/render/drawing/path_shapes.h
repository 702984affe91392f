// Takes a path apart into the solid rectangles and boxes that a printer can draw by itself. These
// functions know nothing of a device context.
#pragma once

#include <cstdint>
#include <optional>
#include <vector>

#include "driver/render/state/rect.h"
#include "platform/graphics/driver_interface.h"

namespace thermdrv {

// A shape's outer edges. With a thickness it is an outline, else solid.
struct PathShape {
  Rect Area;
  int32_t Thickness = 0;

  bool operator==(const PathShape&) const = default;
};
using PathShapes = std::vector<PathShape>;

// Each gives nothing when the path does not consist of such shapes.

// For a path of upright rectangles that do not overlap.
std::optional<PathShapes> FillShapes(const platform::PATHOBJ& path);

// For a solid pen with sharp corners along a path of horizontal and vertical lines.
std::optional<PathShapes> StrokeShapes(const platform::PATHOBJ& path,
                                       const platform::LINEATTRS& line,
                                       const platform::XFORMOBJ& penTransform);

// What the outlines among the shapes enclose.
PathShapes Interiors(const PathShapes& shapes);

}  // namespace thermdrv
