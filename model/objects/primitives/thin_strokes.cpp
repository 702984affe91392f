#include "model/objects/primitives/thin_strokes.h"

#include <QPolygonF>
#include <algorithm>
#include <cmath>
#include <vector>

namespace orv {
namespace {

// A point at which an outline crosses the middle of a row of dots.
struct TCrossing {
  int Row;
  double X;
  int Direction;

  auto operator<=>(const TCrossing&) const = default;
};

// Returns the first dot whose middle lies to the right of the edge, or below it.
int FirstDotAfter(double edge) {
  return static_cast<int>(std::floor(edge + 0.5));
}

std::vector<TCrossing> CrossingsOf(const QList<QPolygonF>& outlines) {
  std::vector<TCrossing> crossings;
  for (const QPolygonF& outline : outlines) {
    for (qsizetype i = 1; i < outline.size(); ++i) {
      const auto [from, to] = std::minmax(outline[i - 1], outline[i],
                                          [](QPointF a, QPointF b) { return a.y() < b.y(); });
      const int direction = outline[i - 1].y() < outline[i].y() ? 1 : -1;
      for (int row = FirstDotAfter(from.y()); row < FirstDotAfter(to.y()); ++row) {
        const double share = (row + 0.5 - from.y()) / (to.y() - from.y());
        crossings.push_back({row, from.x() + share * (to.x() - from.x()), direction});
      }
    }
  }
  std::ranges::sort(crossings);
  return crossings;
}

// Returns the dots that filling the letter misses, because a thin stroke passes between the middles
// of two dots. The outline of each dot has the same direction as that of the stroke, or they would
// cancel each other where they overlap.
QList<QPolygonF> MissedDots(const QList<QPolygonF>& outlines) {
  constexpr double kDoubt = 1.0 / 16;  // tolerance, because devices round coordinates
  QList<QPolygonF> dots;
  int winding = 0;
  double left = 0;
  for (const TCrossing& crossing : CrossingsOf(outlines)) {
    if (winding == 0) left = crossing.X;
    winding += crossing.Direction;
    if (winding != 0 || FirstDotAfter(left + kDoubt) < FirstDotAfter(crossing.X - kDoubt)) continue;
    const QPointF corner(std::floor((left + crossing.X) / 2), crossing.Row);
    QPolygonF& dot = dots.emplace_back(QRectF(corner, QSizeF(1, 1)));
    if (crossing.Direction < 0) std::ranges::reverse(dot);
  }
  return dots;
}

}  // namespace

void AddMissedDots(QPainterPath& path, const QTransform& toDots) {
  // In dots; larger letters have strokes that are thick enough.
  constexpr double kSmallLetter = 128;
  const QPainterPath letter = path;
  const QRectF box = toDots.mapRect(letter.boundingRect());
  if (!(std::max(box.width(), box.height()) < kSmallLetter)) return;
  const QTransform toRows =
      toDots * QTransform::fromTranslate(-std::floor(box.left()), -std::floor(box.top()));
  const QTransform toColumns = toRows * QTransform(0, 1, 1, 0, 0, 0);
  for (const QTransform& transform : {toRows, toColumns}) {
    const QTransform back = transform.inverted();
    for (const QPolygonF& dot : MissedDots(letter.toSubpathPolygons(transform)))
      path.addPolygon(back.map(dot));
  }
}

}  // namespace orv
