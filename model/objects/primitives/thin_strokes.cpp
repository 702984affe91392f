#include "model/objects/primitives/thin_strokes.h"

#include <QPolygonF>
#include <algorithm>
#include <cmath>
#include <vector>

namespace orv {
namespace {

// Where an outline crosses the line through the middles of a row of dots.
struct TCrossing {
  int Row;
  double X;
  int Direction;

  auto operator<=>(const TCrossing&) const = default;
};

// The first dot whose middle lies behind the edge. One that lies on it counts as before it.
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

// One for each row in which a stroke passes between the middles of two dots.
std::vector<QPoint> MissedDots(const QList<QPolygonF>& outlines) {
  std::vector<QPoint> dots;
  int winding = 0;
  double left = 0;
  for (const TCrossing& crossing : CrossingsOf(outlines)) {
    if (winding == 0) left = crossing.X;
    winding += crossing.Direction;
    if (winding == 0 && FirstDotAfter(left) == FirstDotAfter(crossing.X))
      dots.emplace_back(static_cast<int>(std::floor((left + crossing.X) / 2)), crossing.Row);
  }
  return dots;
}

}  // namespace

void AddMissedDots(QPainterPath& path, const QTransform& toDots) {
  constexpr double kSmallLetter = 128;  // dots; the strokes of larger ones are thick enough
  const QRectF box = toDots.mapRect(path.boundingRect());
  if (!(std::max(box.width(), box.height()) < kSmallLetter)) return;
  const QTransform toOwnDots =
      toDots * QTransform::fromTranslate(-std::floor(box.left()), -std::floor(box.top()));
  const QTransform fromDots = toOwnDots.inverted();
  QList<QPolygonF> outlines = path.toSubpathPolygons(toOwnDots);
  const auto add = [&](QPoint dot) {
    path.addPolygon(fromDots.map(QPolygonF(QRectF(dot, QSizeF(1, 1)))));
  };
  std::ranges::for_each(MissedDots(outlines), add);
  for (QPolygonF& outline : outlines) {
    for (QPointF& p : outline) p = p.transposed();
  }
  for (const QPoint dot : MissedDots(outlines)) add(dot.transposed());
}

}  // namespace orv
