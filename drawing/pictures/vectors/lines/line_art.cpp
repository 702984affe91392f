#include "drawing/pictures/vectors/lines/line_art.h"

#include <QPainter>
#include <numeric>

#include "common/text/translate.h"
#include "drawing/pictures/formats/painting_time.h"

namespace orv {
namespace {

constexpr double kMostSteps = 3'000'000;
constexpr double kStepsPerMark = 10;  // Qt needs 4 kB to paint one
constexpr double kLargestCoordinate = 1e30;
// Every drawing gets this length for its longer side, in pixels. Its own units don't determine its
// size on a label.
constexpr double kLongerSide = 1000;

double ScaleOf(const QTransform& transform) {
  return std::sqrt(std::abs(transform.determinant()));
}

void Transform(TMark& mark, const QTransform& transform) {
  const double scale = ScaleOf(transform);
  mark.Path = transform.map(mark.Path);
  mark.Width *= scale;
  for (double& length : mark.Dashes) length *= scale;
}

// NaN fails this comparison, so it is rejected too.
bool IsInRange(double value) {
  return std::abs(value) < kLargestCoordinate;
}

bool IsInRange(const TMark& mark) {
  for (int i = 0; i < mark.Path.elementCount(); ++i) {
    if (!IsInRange(mark.Path.elementAt(i).x) || !IsInRange(mark.Path.elementAt(i).y)) return false;
  }
  return IsInRange(mark.Width) && IsInRange(std::reduce(mark.Dashes.begin(), mark.Dashes.end()));
}

QRectF BoundsOf(const std::vector<TMark>& marks) {
  QPolygonF corners;
  for (const TMark& mark : marks) {
    const double margin = mark.Filled ? 0 : mark.Width / 2;
    const QRectF box = mark.Path.boundingRect().adjusted(-margin, -margin, margin, margin);
    corners << box.topLeft() << box.bottomRight();
  }
  return corners.boundingRect();
}

// Returns the lengths of dashes and gaps. The result is empty when they are too small to be
// visible.
QList<double> DashPattern(const TMark& mark, double dotsPerUnit) {
  constexpr double kFewestDotsPerDash = 2;
  const double period = std::reduce(mark.Dashes.begin(), mark.Dashes.end()) * dotsPerUnit;
  if (period < kFewestDotsPerDash * static_cast<double>(mark.Dashes.size())) return {};
  const double penDots = std::max(1.0, mark.Width * dotsPerUnit);
  QList<double> pattern;
  for (const double length : mark.Dashes)
    pattern << std::clamp(length * dotsPerUnit, 1.0, 1e5) / penDots;
  return pattern;
}

QPen PenOf(const TMark& mark, double dotsPerUnit, double enlargement) {
  const bool isThin = mark.Width * dotsPerUnit <= 1;
  if (mark.Filled && !isThin) return Qt::NoPen;
  QPen pen(mark.Color, isThin ? 1 : mark.Width);
  pen.setCosmetic(isThin);
  if (!isThin) {
    pen.setCapStyle(mark.Rounded ? Qt::RoundCap : Qt::FlatCap);
    pen.setJoinStyle(mark.Rounded ? Qt::RoundJoin : Qt::MiterJoin);
  }
  if (const QList<double> pattern = DashPattern(mark, dotsPerUnit * enlargement);
      !pattern.isEmpty()) {
    pen.setDashPattern(pattern);
    if (isThin) pen.setCapStyle(Qt::FlatCap);
  }
  return pen;
}

// Adds a small margin, because lines on the edge would lose their outer half, or disappear when
// they are one dot wide.
void KeepOffTheEdge(QPainter& painter, QSizeF size) {
  constexpr double kMarginDots = 1.1;  // the sum of the margins on both sides
  const QTransform toDevice = painter.combinedTransform();
  const auto shrunk = [](double dots) { return std::max(1 - kMarginDots / dots, 0.01); };
  painter.translate(size.width() / 2, size.height() / 2);
  painter.scale(shrunk(size.width() * std::hypot(toDevice.m11(), toDevice.m12())),
                shrunk(size.height() * std::hypot(toDevice.m21(), toDevice.m22())));
  painter.translate(-size.width() / 2, -size.height() / 2);
}

// Draws the dashes that are visible when the painter's scale is multiplied by `enlargement`.
void Paint(QPainter& painter, const std::vector<TMark>& marks, QSizeF size,
           double enlargement = 1) {
  const QTransform toDevice = painter.combinedTransform();
  const double dotsPerUnit = std::min(std::hypot(toDevice.m11(), toDevice.m12()),
                                      std::hypot(toDevice.m21(), toDevice.m22()));
  if (dotsPerUnit == 0) return;
  KeepOffTheEdge(painter, size);
  painter.setBackgroundMode(Qt::TransparentMode);
  for (const TMark& mark : marks) {
    painter.setPen(PenOf(mark, dotsPerUnit, enlargement));
    painter.setBrush(mark.Filled ? QBrush(mark.Color) : QBrush());
    // Qt paints nothing for a path with a single point, so a dot is drawn instead.
    if (mark.Path.isEmpty())
      painter.drawPoint(mark.Path.currentPosition());
    else
      painter.drawPath(mark.Path);
  }
}

}  // namespace

void TLineArt::Spend(double steps) {
  FSteps += steps;
  if (!(FSteps <= kMostSteps)) ThrowDrawingTooComplex();
}

void TLineArt::Add(TMark mark, const QTransform& placement) {
  if (mark.Path.elementCount() == 0) return;
  Spend(kStepsPerMark + static_cast<double>(mark.Path.elementCount() + mark.Dashes.size()));
  Transform(mark, placement);
  if (!IsInRange(mark)) ThrowDamagedDrawing();
  FMarks.push_back(std::move(mark));
}

TVectorImage TLineArt::Finish() && {
  const QRectF bounds = BoundsOf(FMarks);
  const double scale = kLongerSide / std::max(bounds.width(), bounds.height());
  if (!IsInRange(scale)) throw EInvalidGraphic(Tr("The drawing holds nothing that can be shown"));
  const QSizeF size = (bounds.size() * scale).expandedTo({1, 1});
  const QTransform toImage(scale, 0, 0, scale, size.width() / 2 - bounds.center().x() * scale,
                           size.height() / 2 - bounds.center().y() * scale);
  for (TMark& mark : FMarks) Transform(mark, toImage);
  // Further dashes become visible when the drawing is enlarged.
  constexpr double kMostEnlarged = 4;
  const TPaintingTime time = EstimatePainting(
      size, [&](QPainter& painter) { Paint(painter, FMarks, size, kMostEnlarged); });
  if (time.Seconds > time.kMostSeconds) ThrowDrawingTooComplex();
  return {size,
          [marks = std::move(FMarks), size](QPainter& painter) { Paint(painter, marks, size); },
          time};
}

}  // namespace orv
