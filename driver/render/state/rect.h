// Points and rectangles on a page, in dots.
#pragma once

#include <algorithm>
#include <cstdint>

namespace thermdrv {

struct Point {
  int32_t X = 0;
  int32_t Y = 0;

  bool operator==(const Point&) const = default;
};

// Right and Bottom are exclusive.
struct Rect {
  int32_t Left = 0;
  int32_t Top = 0;
  int32_t Right = 0;
  int32_t Bottom = 0;

  static Rect At(Point corner, int32_t width, int32_t height) {
    return {corner.X, corner.Y, corner.X + width, corner.Y + height};
  }

  int32_t Width() const { return Right - Left; }
  int32_t Height() const { return Bottom - Top; }
  Point TopLeft() const { return {Left, Top}; }
  Rect Normalized() const {
    return {std::min(Left, Right), std::min(Top, Bottom), std::max(Left, Right),
            std::max(Top, Bottom)};
  }

  bool operator==(const Rect&) const = default;
};

}  // namespace thermdrv
