#include "drawing/pictures/formats/painting_time.h"

#include <QImage>
#include <QPaintEngine>
#include <QPainter>
#include <QPainterPath>
#include <cmath>
#include <limits>
#include <span>

#include "drawing/pictures/formats/filling_time.h"

namespace orv {
namespace {

constexpr int kSide = TFillingTime::kSide;

// Measured with Qt 6.4, like those of TFillingTime. Most drawings are painted faster than these
// constants tell, hardly any is three times slower.
constexpr double kSecondsPerOpaqueDot = 1e-9;
constexpr double kSecondsPerBlendedDot = 6e-9;
constexpr double kSecondsPerImageDot = 20e-9;
constexpr double kSecondsPerThinDot = 30e-9;
constexpr double kSecondsPerRowOfLine = 50e-9;
constexpr double kSecondsPerDash = 500e-9;
constexpr double kSecondsPerPoint = 100e-9;  // of paths and dash patterns, also invisible ones

double LengthOf(QPointF vector) {
  return std::sqrt(QPointF::dotProduct(vector, vector));
}

double DotsOf(const QRectF& box) {
  const QPointF size =
      TFillingTime::Inside(box.bottomRight()) - TFillingTime::Inside(box.topLeft());
  return size.x() * size.y();
}

// Qt's SVG renderer stops reading a path that has more points than this. It notices that after each
// command, of which an arc adds twelve. A path with even more points comes from a text or a
// polygon.
bool IsCut(const QPainterPath& path) {
  constexpr int kMostPoints = 0x7FFF, kPointsOfArc = 12;
  return path.elementCount() > kMostPoints && path.elementCount() <= kMostPoints + kPointsOfArc;
}

// Whether the path consists of lines that don't touch, as hatches do.
bool IsSeparateLines(const QPainterPath& path) {
  for (int i = 0; i < path.elementCount(); ++i)
    if (path.elementAt(i).type != i % 2) return false;  // "move to" is 0 and "line to" is 1
  return true;
}

// Whether circles remain circles.
bool IsUniform(const QTransform& t) {
  constexpr double kRounding = 1e-9;
  const double x = t.m11() * t.m11() + t.m12() * t.m12();
  const double y = t.m21() * t.m21() + t.m22() * t.m22();
  return std::abs(x - y) <= kRounding * x &&
         std::abs(t.m11() * t.m21() + t.m12() * t.m22()) <= kRounding * x;
}

// Whether the gradient's focus lies outside of its circle. Qt paints such an area as an image, and
// does not tell the engine how it looks.
bool IsExtended(const QBrush& brush) {
  if (brush.style() != Qt::RadialGradientPattern) return false;
  const auto& gradient = static_cast<const QRadialGradient&>(*brush.gradient());
  const QPointF offset = gradient.focalPoint() - gradient.center();
  return LengthOf(offset) > gradient.radius();
}

// Calls the functions with the points of a path, whose curves become four lines each.
void Walk(const QPainterPath& path, const QTransform& transform, auto moveTo, auto lineTo) {
  QPointF last;
  for (int i = 0; i < path.elementCount(); ++i) {
    const QPointF point = transform.map(path.elementAt(i));
    if (path.elementAt(i).isMoveTo()) {
      moveTo(last = point);
    } else if (path.elementAt(i).isCurveTo()) {
      const QPointF a = last, c = transform.map(path.elementAt(i + 1));
      last = transform.map(path.elementAt(i + 2));
      constexpr int kLines = 4;
      for (int k = 1; k <= kLines; ++k) {
        const double t = 1.0 * k / kLines, s = 1 - t;
        lineTo(s * s * s * a + 3 * s * s * t * point + 3 * s * t * t * c + t * t * t * last);
      }
      i += 2;
    } else {
      lineTo(last = point);
    }
  }
}

// The outline of a line, which Qt fills if the line is not simple.
class TOutline {
 public:
  // The edges go to `filling`.
  TOutline(const QPen& pen, const QTransform& toDevice, TFillingTime& filling)
      : FPen(pen), FToDevice(toDevice), FFilling(filling) {
    for (const double dash : pen.dashPattern()) FPeriod += std::max<double>(0, dash) * FWidth;
    FDashesPerPeriod = pen.dashPattern().size() / 2.0;
  }

  // These count dots.
  double Length() const { return FLength; }
  double Rows() const { return FRows; }  // that all lines cross
  double Dashes() const { return FDashes; }

  void MoveTo(QPointF to) {
    FLast = to;
    FSide = {};
  }

  void LineTo(QPointF to) {
    const QPointF way = to - FLast;
    const double length = LengthOf(way);
    if (!(length > 0)) return;
    const QPointF side = QPointF(-way.y(), way.x()) * (FWidth / 2 / length);
    FSide.isNull() ? AddEnds(FLast, side, 2) : AddCorner(side);
    AddEdge(FLast + side, to + side);
    AddEdge(FLast - side, to - side);
    const double dashes = AddDashes(way, length, side);
    const QPointF onDevice =
        TFillingTime::Inside(FToDevice.map(to)) - TFillingTime::Inside(FToDevice.map(FLast));
    FLength += LengthOf(onDevice);
    const double across = FToDevice.map(2 * side).y() - FToDevice.map(QPointF()).y();
    FRows +=
        std::abs(onDevice.y()) + (1 + dashes) * (1 + std::min<double>(std::abs(across), kSide));
    FDashes += dashes;
    FLast = to;
    FSide = side;
  }

 private:
  void AddEdge(QPointF a, QPointF b, double count = 1) {
    FFilling.AddEdge(FToDevice.map(a), FToDevice.map(b), count);
  }

  void AddEnds(QPointF at, QPointF side, double count) {
    const QPointF cap = FPen.capStyle() == Qt::FlatCap ? QPointF() : QPointF(side.y(), -side.x());
    AddEdge(at + side + cap, at - side + cap, count);
    if (cap.isNull()) return;
    AddEdge(at + side, at + side + cap, count);
    AddEdge(at - side, at - side + cap, count);
  }

  // Returns their number.
  double AddDashes(QPointF way, double length, QPointF side) {
    constexpr double kMostPeriods = 10'000;  // Qt draws a line with more as a whole
    if (FPeriod <= 0 || length / FPeriod > kMostPeriods) return 0;
    const double count = std::ceil(length / FPeriod * FDashesPerPeriod);
    constexpr double kMostPlaces = 8;
    const int places = static_cast<int>(std::min(count, kMostPlaces));
    for (int i = 0; i < places; ++i)
      AddEnds(FLast + way * ((i + 0.5) / places), side, 2 * count / places);
    return count;
  }

  // Adds the outer edges between the last line and the next one, whose outline is at `next`. They
  // can meet far away, in a spike.
  void AddCorner(QPointF next) {
    // Within a curve, there is hardly a corner.
    constexpr double kStraight = 0.9;
    if (QPointF::dotProduct(FSide, next) > kStraight * FWidth * FWidth / 4) return;
    const bool isLeft = FSide.x() * next.y() - FSide.y() * next.x() > 0;
    const QPointF from = isLeft ? -FSide : FSide, to = isLeft ? -next : next;
    QPointF ahead = from + to;
    if (ahead.isNull()) ahead = {from.y(), -from.x()};  // the next line leads back
    const double length = LengthOf(ahead);
    const QPointF tip = FLast + ahead / length * ReachOf(FWidth * FWidth / 2 / length);
    AddEdge(FLast + from, tip);
    AddEdge(tip, FLast + to);
  }

  // Returns how far the outline reaches from a corner whose edges would meet at this distance.
  double ReachOf(double spike) const {
    const double longest = FWidth * FPen.miterLimit();
    if (FPen.joinStyle() == Qt::MiterJoin) return std::min(spike, longest);
    return FPen.joinStyle() == Qt::SvgMiterJoin && spike <= longest ? spike : FWidth / 2;
  }

  const QPen& FPen;
  const QTransform FToDevice;
  TFillingTime& FFilling;
  const double FWidth = FPen.widthF() > 0 ? FPen.widthF() : 1;
  double FPeriod = 0;
  double FDashesPerPeriod = 0;
  QPointF FLast;
  QPointF FSide;  // from the last line to its outline
  double FLength = 0;
  double FRows = 0;
  double FDashes = 0;
};

class TTimeEngine : public QPaintEngine {
 public:
  // If a feature were missing, Qt would paint an image in its place.
  TTimeEngine() : QPaintEngine(AllFeatures) {}

  TPaintingTime Time;

  bool begin(QPaintDevice*) override { return true; }
  bool end() override { return true; }
  Type type() const override { return User; }

  void updateState(const QPaintEngineState& state) override {
    if (!IsExtended(state.brush()) && !IsExtended(state.pen().brush())) return;
    Time.Seconds = std::numeric_limits<double>::infinity();
    Time.NeedsOtherRenderer = true;
  }

  void drawPath(const QPainterPath& path) override {
    Fill(path);
    Stroke(path);
  }

  using QPaintEngine::drawPolygon;
  void drawPolygon(const QPointF* points, int count, PolygonDrawMode mode) override {
    QPainterPath path;
    path.addPolygon(QPolygonF(QList<QPointF>(points, points + count)));
    if (mode != PolylineMode) Fill(path);
    Stroke(path);
  }

  using QPaintEngine::drawLines;
  void drawLines(const QLineF* lines, int count) override {
    QPainterPath path;
    for (const QLineF& line : std::span(lines, count)) {
      path.moveTo(line.p1());
      path.lineTo(line.p2());
    }
    Stroke(path);
  }

  void drawImage(const QRectF& target, const QImage&, const QRectF&,
                 Qt::ImageConversionFlags) override {
    Time.Seconds += DotsOf(painter()->combinedTransform().mapRect(target)) * kSecondsPerImageDot;
  }

  void drawPixmap(const QRectF& target, const QPixmap&, const QRectF& source) override {
    drawImage(target, {}, source, {});
  }

 private:
  double SecondsPerDot(const QBrush& brush) const {
    const bool isOpaque = brush.style() == Qt::SolidPattern && brush.isOpaque() &&
                          painter()->opacity() == 1 &&
                          painter()->compositionMode() == QPainter::CompositionMode_SourceOver;
    return isOpaque ? kSecondsPerOpaqueDot : kSecondsPerBlendedDot;
  }

  void Fill(const QPainterPath& path) {
    Time.NeedsOtherRenderer = Time.NeedsOtherRenderer || IsCut(path);
    const QBrush& brush = painter()->brush();
    if (brush.style() == Qt::NoBrush || Time.Seconds > Time.kMostSeconds) return;
    Time.Seconds += path.elementCount() * kSecondsPerPoint;
    const QTransform toDevice = painter()->combinedTransform();
    const QRectF bounds = toDevice.mapRect(path.controlPointRect());
    QPointF start, last;
    const auto lineTo = [&](QPointF to) { FFilling.AddEdge(std::exchange(last, to), to); };
    const auto moveTo = [&](QPointF to) {
      lineTo(start);
      start = last = to;
    };
    Walk(path, toDevice, moveTo, lineTo);
    lineTo(start);
    Time.Seconds += FFilling.TakeSeconds() + DotsOf(bounds) * SecondsPerDot(brush);
  }

  void Stroke(const QPainterPath& path) {
    const QPen& pen = painter()->pen();
    if (pen.style() == Qt::NoPen || Time.Seconds > Time.kMostSeconds) return;
    Time.Seconds +=
        static_cast<double>(path.elementCount() + pen.dashPattern().size()) * kSecondsPerPoint;
    const QTransform toDevice = painter()->combinedTransform();
    // The width of a cosmetic pen counts dots, so Qt transforms the path before it draws the line.
    const bool isCosmetic = pen.isCosmetic();
    TOutline outline(pen, isCosmetic ? QTransform() : toDevice, FFilling);
    Walk(
        path, isCosmetic ? toDevice : QTransform(), [&](QPointF to) { outline.MoveTo(to); },
        [&](QPointF to) { outline.LineTo(to); });
    const double secondsOfOutline = FFilling.TakeSeconds();
    const double width =
        isCosmetic ? pen.widthF() : pen.widthF() * std::sqrt(std::abs(toDevice.determinant()));
    const bool isRound = isCosmetic || IsUniform(toDevice);
    const bool isSimple = isRound && pen.capStyle() != Qt::RoundCap && IsSeparateLines(path);
    // Simple lines are painted one by one, and other areas at once.
    const double dots = std::min<double>(outline.Length() * width, kSide * kSide);
    const double seconds =
        (isSimple ? outline.Rows() * kSecondsPerRowOfLine : secondsOfOutline) +
        (isSimple ? outline.Length() * width : dots) * SecondsPerDot(pen.brush()) +
        outline.Dashes() * kSecondsPerDash;
    Time.Seconds += isRound && width <= 1
                        ? outline.Length() * kSecondsPerThinDot + seconds * ShareIfThin(pen, width)
                        : seconds;
  }

  // Thin lines are painted faster, but not when the drawing is enlarged, which most are not by
  // much.
  static double ShareIfThin(const QPen& pen, double width) {
    constexpr double kShare = 0.1, kMostEnlarged = 4;
    return pen.isCosmetic() || width * kMostEnlarged <= 1 ? 0 : kShare;
  }

  TFillingTime FFilling;
};

// Tells painters its resolution as an image does, but has no pixels to paint.
class TTimeDevice : public QImage {
 public:
  TTimeDevice() : QImage(1, 1, Format_RGB32) {}

  QPaintEngine* paintEngine() const override { return &FEngine; }
  const TPaintingTime& Time() const { return FEngine.Time; }

 private:
  mutable TTimeEngine FEngine;
};

}  // namespace

double TPaintingTime::SecondsFor(QSizeF dots) const {
  const double scale = std::max(dots.width(), dots.height()) / kSide;
  return Seconds * std::max(1.0, scale * scale);
}

TPaintingTime EstimatePainting(QSizeF size, const std::function<void(QPainter&)>& paint) {
  TTimeDevice device;
  QPainter painter(&device);
  const double scale = kSide / std::max(size.width(), size.height());
  painter.scale(scale, scale);
  paint(painter);
  return device.Time();
}

}  // namespace orv
