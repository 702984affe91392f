#include "drawing/painting/extended_pen.h"

#include "common/units.h"
#include "drawing/geometry/rounding.h"

namespace orv {
namespace {

// Returns the lengths of dashes and gaps in millimetres. A length of 0 means a solid line.
std::vector<int> DashesOf(TPenStyle style) {
  switch (style) {
    case TPenStyle::psSolid:
      return {1, 0};
    case TPenStyle::psDash:
      return {3, 3};
    case TPenStyle::psDot:
      return {1, 2};
    case TPenStyle::psDashDot:
      return {3, 2, 1, 3};
    case TPenStyle::psDashDotDot:
    case TPenStyle::psUserStyle:
      return {3, 2, 1, 2, 1, 3};
    case TPenStyle::psClear:
    case TPenStyle::psInsideFrame:
    case TPenStyle::psAlternate:
      break;
  }
  return {0, 0};
}

}  // namespace

std::vector<int> CreateZoomedPenStyle(TPenStyle style, double zoom) {
  std::vector<int> pattern = DashesOf(style);
  for (int& length : pattern) length = RoundToEven(length * CoordsPixelsPerMMConvertValue * zoom);
  return pattern;
}

QPen CreateExtendedPen2(const TZWDeShapePen& pen, double zoom) {
  QPen line = pen.ToQPen(zoom);
  if (line.style() != Qt::NoPen) line.setStyle(Qt::SolidLine);
  line.setWidth(std::max(line.width(), 1));
  line.setCapStyle(Qt::SquareCap);
  line.setJoinStyle(Qt::RoundJoin);
  return line;
}

QPen CreateExtendedPen(const TZWDeShapePen& pen, double zoom, TzelLineShape endShape) {
  QPen line = CreateExtendedPen2(pen, zoom);
  if (endShape == TzelLineShape::zelLshRounded) line.setCapStyle(Qt::RoundCap);
  const std::vector<int> pattern = CreateZoomedPenStyle(pen.Style(), zoom);
  // The line stays solid for styles without a pattern, and for patterns that are too small to see.
  if (line.style() == Qt::NoPen || std::ranges::find(pattern, 0) != pattern.end()) return line;
  // Qt measures dashes in multiples of the line's width.
  QList<qreal> dashes;
  for (const int length : pattern) dashes += qreal(length) / line.width();
  line.setDashPattern(dashes);
  return line;
}

}  // namespace orv
