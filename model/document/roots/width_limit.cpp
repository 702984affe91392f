#include "model/document/roots/width_limit.h"

#include "drawing/geometry/angles.h"
#include "drawing/geometry/convert.h"
#include "drawing/geometry/lines.h"

namespace orv {
namespace {

using namespace TZWDeUtils;

// Returns the distance from `start` along the line to the first edge. If the line meets that edge
// outside the label, returns the distance to the second edge.
template <typename Misses>
float DistanceToEdge(TPointF start, TPointF other, const TLine& first, const TLine& second,
                     Misses misses) {
  auto hit = LineIntersect({start, other}, first);
  if (hit && misses(*hit)) hit = LineIntersect({start, other}, second);
  return hit ? static_cast<float>(DistanceInt2D(start, *hit)) : 0;
}

float RightAlignedLimit(const std::array<TPointF, 4>& c, float rotation, const TRectF& label) {
  if (rotation == 0) return c[1].x - label.Left;
  if (rotation == 90) return label.Bottom - c[1].y;
  if (rotation == 180) return label.Right - c[2].x;
  if (rotation == 270) return c[1].y - label.Top;

  const auto corners = label.RectToArray();
  const TLine top{corners[0], corners[1]};
  const TLine right{corners[1], corners[2]};
  const TLine bottom{corners[3], corners[2]};
  const TLine left{corners[0], corners[3]};
  const auto isBelow = [&](TPointF p) { return p.y > label.Bottom; };
  const auto isRight = [&](TPointF p) { return p.x > label.Right; };
  const auto isLeft = [&](TPointF p) { return p.x < label.Left; };
  if (rotation < 90) return DistanceToEdge(c[2], c[3], left, bottom, isBelow);
  if (rotation < 180) return DistanceToEdge(c[1], c[0], bottom, right, isRight);
  if (rotation < 270) return DistanceToEdge(c[2], c[3], top, right, isRight);
  return DistanceToEdge(c[1], c[0], top, left, isLeft);
}

}  // namespace

float WidthLimit(const std::array<TPointF, 4>& corners, float rotation, TAlignment alignment,
                 const TRectF& label) {
  // Rounding keeps a vertical line with small errors from counting as slanted.
  constexpr int kDigit = -4;
  switch (alignment) {
    case TAlignment::taRightJustify:
      return RightAlignedLimit(corners, rotation, label);
    case TAlignment::taCenter: {
      TPointF right = RoundTo(corners[2], kDigit);
      TPointF left = RoundTo(corners[3], kDigit);
      // An empty object has no width yet, but it has a direction in which it will grow.
      if (left == right) {
        right = PointOnLine(left, rotation, 1);
        left = PointOnLine(left, rotation, -1);
      }
      return 2 * MaxSymmetricLengthInRect(right, left, label).value_or(0);
    }
    case TAlignment::taLeftJustify:
      break;
  }
  return 0;
}

}  // namespace orv
