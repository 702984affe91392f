#include "drawing/pictures/formats/painting_time.h"

#include <QImage>
#include <QPaintEngine>
#include <QPainter>
#include <QPainterPath>
#include <numeric>

namespace orv {
namespace {

constexpr int kSide = 1000;

// Measured with Qt 6.4. Most drawings are painted faster than these constants tell, hardly any is
// three times slower.
constexpr double kSecondsPerEdge = 3e-9;  // for each band, see TEdges
constexpr double kSecondsPerEdgeDot = 7e-9;
constexpr double kSecondsPerThinDot = 30e-9;
constexpr double kSecondsPerFilledDot = 1e-9;
constexpr double kSecondsPerImageDot = 10e-9;
constexpr double kSecondsPerDash = 2e-6;

// The arguments of `max` are in the order that turns NaN into 0.
double OnDevice(double coordinate) {
  return std::min<double>(std::max<double>(0, coordinate), kSide);
}

QPointF OnDevice(QPointF point) {
  return {OnDevice(point.x()), OnDevice(point.y())};
}

double DotsOf(const QRectF& box) {
  const QPointF size = OnDevice(box.bottomRight()) - OnDevice(box.topLeft());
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

// The edges of a path. Qt's rasterizer has memory for few dots of them, so it paints a path in
// bands: the more edges cross a row, the fewer rows has a band. Each band costs a look at all
// edges, and a walk along the whole length of those that cross it.
class TEdges {
 public:
  TEdges(const QPainterPath& path, const QTransform& toDevice, bool isClosed) {
    QPointF start;
    for (int i = 0; i < path.elementCount(); ++i) {
      const QPointF point = toDevice.map(path.elementAt(i));
      if (path.elementAt(i).isMoveTo()) {
        if (isClosed) AddLine(start);
        start = FLast = point;
      } else if (path.elementAt(i).isCurveTo()) {
        AddCurve(point, toDevice.map(path.elementAt(i + 1)), toDevice.map(path.elementAt(i + 2)));
        i += 2;
      } else {
        AddLine(point);
      }
    }
    if (isClosed) AddLine(start);
  }

  double Length() const { return FLength; }

  // The time to fill the path, if each of its edges is there `copies` times.
  double Seconds(int copies) const {
    constexpr double kDotsPerBand = 114, kRowsPerBand = 42;
    const int top = FTop, rows = std::max(0, FBottom - FTop);
    std::vector<double> dots(rows + 1);  // first the differences between the rows
    for (const TEdge& edge : FEdges) {
      dots[edge.Top - top] += copies * edge.Dots / (edge.Bottom - edge.Top);
      dots[edge.Bottom - top] -= copies * edge.Dots / (edge.Bottom - edge.Top);
    }
    std::partial_sum(dots.begin(), dots.end(), dots.begin());
    std::vector<double> bands(rows + 1);  // above each row
    for (int i = 0; i < rows; ++i)
      bands[i + 1] = bands[i] + std::clamp(dots[i] / kDotsPerBand, 1 / kRowsPerBand, 1.0);
    double seconds = static_cast<double>(FEdges.size()) * bands[rows] * kSecondsPerEdge;
    for (const TEdge& edge : FEdges)
      seconds +=
          edge.Dots * (1 + bands[edge.Bottom - top] - bands[edge.Top - top]) * kSecondsPerEdgeDot;
    return copies * seconds;
  }

 private:
  struct TEdge {
    int Top;
    int Bottom;  // the row below the last
    double Dots;
  };

  void AddLine(QPointF to) {
    const QPointF a = OnDevice(std::exchange(FLast, to)), b = OnDevice(to);
    const double width = std::abs(b.x() - a.x());
    FLength += std::hypot(width, b.y() - a.y());
    if (a.y() == b.y()) return;  // level edges cost nothing
    const int top = static_cast<int>(std::min(a.y(), b.y()));
    const int bottom = static_cast<int>(std::max(a.y(), b.y())) + 1;
    FEdges.push_back({top, bottom, bottom - top + width});
    FTop = std::min(FTop, top);
    FBottom = std::max(FBottom, bottom);
  }

  void AddCurve(QPointF b, QPointF c, QPointF d) {
    constexpr int kLines = 4;
    const QPointF a = FLast;
    for (int i = 1; i <= kLines; ++i) {
      const double t = 1.0 * i / kLines, s = 1 - t;
      AddLine(s * s * s * a + 3 * s * s * t * b + 3 * s * t * t * c + t * t * t * d);
    }
  }

  std::vector<TEdge> FEdges;
  int FTop = kSide;
  int FBottom = 0;
  double FLength = 0;
  QPointF FLast;
};

class TTimeEngine : public QPaintEngine {
 public:
  // If a feature were missing, Qt would paint an image in its place.
  TTimeEngine() : QPaintEngine(AllFeatures) {}

  TPaintingTime Time;

  bool begin(QPaintDevice*) override { return true; }
  bool end() override { return true; }
  void updateState(const QPaintEngineState&) override {}
  Type type() const override { return User; }

  void drawPath(const QPainterPath& path) override {
    Time.HasCutPath = Time.HasCutPath || IsCut(path);
    if (Time.Seconds > Time.kMostSeconds) return;
    const QTransform toDevice = painter()->combinedTransform();
    if (painter()->brush().style() != Qt::NoBrush) {
      Time.Seconds += TEdges(path, toDevice, true).Seconds(1) +
                      DotsOf(toDevice.mapRect(path.controlPointRect())) * kSecondsPerFilledDot;
    }
    if (painter()->pen().style() != Qt::NoPen)
      Time.Seconds += SecondsOfLine(path, painter()->pen(), toDevice);
  }

  void drawPolygon(const QPointF* points, int count, PolygonDrawMode) override {
    QPainterPath path;
    path.addPolygon(QPolygonF(QList<QPointF>(points, points + count)));
    drawPath(path);
  }

  void drawImage(const QRectF& target, const QImage&, const QRectF&,
                 Qt::ImageConversionFlags) override {
    Time.Seconds += DotsOf(painter()->combinedTransform().mapRect(target)) * kSecondsPerImageDot;
  }

  void drawPixmap(const QRectF& target, const QPixmap&, const QRectF& source) override {
    drawImage(target, {}, source, {});
  }

 private:
  static double SecondsOfLine(const QPainterPath& path, const QPen& pen,
                              const QTransform& toDevice) {
    const TEdges edges(path, toDevice, false);
    const double scale = pen.isCosmetic() ? 1 : std::sqrt(std::abs(toDevice.determinant()));
    const double width = OnDevice(pen.widthF() * scale);
    const double secondsIfThin = edges.Length() * kSecondsPerThinDot;
    if (pen.isCosmetic() && width <= 1) return secondsIfThin;

    // Qt fills the outline of a line. It fills that of the whole path at once, unless it is simple.
    double seconds = IsSeparateLines(path) && pen.capStyle() != Qt::RoundCap
                         ? edges.Length() * (1 + width) * kSecondsPerEdgeDot
                         : edges.Seconds(2);
    double period = 0;
    for (const double dash : pen.dashPattern()) period += std::max<double>(0, dash) * width;
    if (period > 0) seconds += edges.Length() / period * kSecondsPerDash;
    // A thin line takes that long only when the drawing is enlarged, which most are not by much.
    constexpr double kShareIfThin = 0.1;
    return width <= 1 ? secondsIfThin + seconds * kShareIfThin : seconds;
  }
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
