#include "drawing/pictures/formats/filling_time.h"

#include <algorithm>
#include <cmath>

namespace orv {
namespace {

// Measured with Qt 6.4.
constexpr double kSecondsPerEdge = 3e-9;
constexpr double kSecondsPerStep = 7e-9;
constexpr double kSecondsPerKnownDot = 1e-9;

// The arguments of `max` are in the order that turns NaN into 0.
double Limited(double coordinate) {
  return std::min<double>(std::max<double>(0, coordinate), TFillingTime::kSide);
}

// Qt cuts off edges that lead farther. It walks along all others, even where they cannot be seen.
// NaN fails these comparisons, so it counts as far.
bool IsNear(QPointF point) {
  constexpr double kFarthest = (1 << 23) - 1;
  return std::abs(point.x()) <= kFarthest && std::abs(point.y()) <= kFarthest;
}

}  // namespace

QPointF TFillingTime::Inside(QPointF point) {
  return {Limited(point.x()), Limited(point.y())};
}

void TFillingTime::AddEdge(QPointF a, QPointF b, double count) {
  FArea.Edges += count;
  if (!IsNear(a) || !IsNear(b)) {
    a = Inside(a);
    b = Inside(b);
  }
  if (a.y() > b.y()) std::swap(a, b);
  if (b.y() < 0 || a.y() >= kSide || a.y() == b.y()) return;

  const int first = static_cast<int>(a.y()), last = static_cast<int>(b.y());
  const int rows = last - first + 1;
  // Upright edges need no walk, and those beside the picture have no dots in it.
  const double steps = a.x() == b.x() ? 0 : rows + std::abs(b.x() - a.x());
  const auto [left, right] = std::minmax({Limited(a.x()), Limited(b.x())});
  const bool isBeside = left == right && left != a.x();
  const double dots = isBeside ? 0 : 1 + (right - left) / rows;
  const int top = std::max(0, first), bottom = std::min(last + 1, kSide);
  FArea.Steps += count * steps;
  FRows[top].Steps += count * steps;
  FRows[bottom].Steps -= count * steps;
  FRows[top].Dots += count * dots;
  FRows[bottom].Dots -= count * dots;
  FArea.Top = std::min(FArea.Top, top);
  FArea.Bottom = std::max(FArea.Bottom, bottom);
  FArea.Left = std::min(FArea.Left, left);
  FArea.Right = std::max(FArea.Right, right);
}

double TFillingTime::TakeSeconds() {
  // A band ends when it has so many dots or rows.
  constexpr double kDotsPerBand = 114, kRowsPerBand = 42;
  double bands = 1, steps = FArea.Steps, knownDots = 0;
  TRow row;
  for (int y = FArea.Top; y < FArea.Bottom; ++y) {
    row.Steps += FRows[y].Steps;
    row.Dots += FRows[y].Dots;
    // Edges that touch the same dot share it.
    const double known = std::min(row.Dots, FArea.Right - FArea.Left + 1);
    const double bandsPerRow = std::clamp(known / kDotsPerBand, 1 / kRowsPerBand, 1.0);
    bands += bandsPerRow;
    steps += row.Steps * bandsPerRow;
    knownDots += row.Dots * known;
    FRows[y] = {};
  }
  FRows[FArea.Bottom] = {};
  const double edges = std::exchange(FArea, {}).Edges;
  return edges * bands * kSecondsPerEdge + steps * kSecondsPerStep +
         knownDots * kSecondsPerKnownDot;
}

}  // namespace orv
