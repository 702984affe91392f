// Lines and segments: slopes, intersections and nearness.
#pragma once

#include <optional>

#include "drawing/geometry/rects.h"
#include "orvdrawengr_export.h"

namespace orv {

struct TLine {
  TPointF P1;
  TPointF P2;
};

enum class TZWDeLineOrientation { zwloPoint, zwloHorizontal, zwloVertical };

// A horizontal line is y = Intercept + Slope * x, a vertical one x = Intercept + Slope * y.
struct TLineParameters {
  double Slope = 0;
  double Intercept = 0;
  TZWDeLineOrientation Orientation = TZWDeLineOrientation::zwloPoint;
};

namespace TZWDeUtils {

ORVDRAWENGR_EXPORT TLineParameters CalcLineParameters(TPointF a, TPointF b);

// Whether the point lies within `fuzz` of the segment, measured along the axis that the segment
// follows less.
ORVDRAWENGR_EXPORT bool NearLine(TPointF p, TPointF p1, TPointF p2, double fuzz);

// The point at which the segments p1-p2 and p3-p4 intersect.
ORVDRAWENGR_EXPORT std::optional<TPointF> DoLinesIntersect(TPointF p1, TPointF p2, TPointF p3,
                                                           TPointF p4);

// Whether the segment touches the rectangle, which may be flat but not a single point.
ORVDRAWENGR_EXPORT bool DoLineIntersectRect(TPointF p1, TPointF p2, const TRectF& r);

// The point at which the infinite lines intersect. Two overlapping segments of the same line give
// (0, 0), parallel lines nullopt.
ORVDRAWENGR_EXPORT std::optional<TPointF> LineIntersect(const TLine& line1, const TLine& line2);

// The length to which a segment about the middle of a-b can grow on either side along that line
// before it meets an edge of the rectangle. Returns nullopt for a flat rectangle.
ORVDRAWENGR_EXPORT std::optional<float> MaxSymmetricLengthInRect(TPointF a, TPointF b,
                                                                 const TRectF& limit);

ORVDRAWENGR_EXPORT double DistanceInt2D(TPointF a, TPointF b);

}  // namespace TZWDeUtils
}  // namespace orv
