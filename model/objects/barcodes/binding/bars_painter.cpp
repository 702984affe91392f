#include "model/objects/barcodes/binding/bars_painter.h"

#include <QPainter>

#include "drawing/geometry/rounding.h"
#include "drawing/painting/painter_state.h"

namespace orv {
namespace {

// Rounds halves up, also for negative positions, so that bars of equal length stay equal
// everywhere.
int Nearest(double dots) {
  return RoundToEven(std::floor(dots + 0.5));
}

constexpr double kUsualRounding = 0.1001;

}  // namespace

TDotAxis::TDotAxis(double start, double length, int pixels, int module, double mostRounding,
                   std::span<const int> edges)
    : FStart(start), FScale(length / std::max(pixels, 1)), FModule(module), FEdges(edges) {
  // Rounding does not matter for longer bitmaps, and the sums below could overflow.
  constexpr double kLongest = 1e6;
  const double exact = module * FScale;
  if (module <= 0 || !(length < kLongest) ||
      std::abs(Nearest(exact) - exact) > mostRounding * exact)
    return;
  FModuleDots = Nearest(exact);
  if (FModuleDots == 0) return;

  // Each element is rounded by itself, so that all wide elements get the same width.
  FEdgeDots.reserve(edges.size());
  for (size_t i = 0; i < edges.size(); ++i) {
    FEdgeDots.push_back(i == 0 ? DotsFor(edges[0])
                               : FEdgeDots.back() + DotsFor(edges[i] - edges[i - 1]));
  }
  FFirstDot = Nearest(start + (length - Dot(pixels)) / 2);
}

int TDotAxis::DotsFor(int pixels) const {
  return MulDiv(pixels, FModuleDots, FModule);
}

int TDotAxis::Dot(int pixel) const {
  if (FModuleDots == 0) return Nearest(FStart + pixel * FScale);
  const auto behind = std::ranges::upper_bound(FEdges, pixel);
  if (behind == FEdges.begin()) return FFirstDot + DotsFor(pixel);
  const auto edge = static_cast<size_t>(behind - FEdges.begin() - 1);
  return FFirstDot + FEdgeDots[edge] + DotsFor(pixel - FEdges[edge]);
}

TBarsPainter::TBarsPainter(const TBarcodeBitmap& bitmap, const TBarsPlace& place, THasRoom hasRoom)
    : FBitmap(bitmap),
      FPlace(place),
      FHasRoom(std::move(hasRoom)),
      FX(AxisAcross()),
      FY(place.Box.y(), place.Box.height(), bitmap.Height, bitmap.Module.y, kUsualRounding) {}

TDotAxis TBarsPainter::RoundedBy(double mostRounding) const {
  const QRectF& box = FPlace.Box;
  return {box.x(), box.width(), FBitmap.Width, FBitmap.Module.x, mostRounding, FBitmap.Edges};
}

// Returns the horizontal axis. Linear barcodes are much easier to read with modules of whole dots,
// so their modules are rounded more than usual.
TDotAxis TBarsPainter::AxisAcross() const {
  constexpr double kMostRounding = 0.1668;
  if (!FPlace.IsOnPaper || !IsLinear()) return RoundedBy(kUsualRounding);
  TDotAxis even = RoundedBy(kMostRounding);
  return !even.IsEven() || HasRoomFor(even, 0.5) ? even : RoundedBy(0);
}

bool TBarsPainter::FitsInWholeDots(double shareLeft) const {
  constexpr double kAnyRounding = 1;
  if (!IsLinear()) return true;
  const TDotAxis even = RoundedBy(kAnyRounding);
  return !even.IsEven() || HasRoomFor(even, shareLeft);
}

bool TBarsPainter::HasRoomFor(const TDotAxis& even, double shareLeft) const {
  // With this much growth, even modules are still worth more than the lost quiet zone.
  constexpr double kUsualGrowth = 0.05;
  const QRectF& box = FPlace.Box;
  const int whole = even.Dot(FBitmap.Width) - even.Dot(0);
  if (FBitmap.Bars.empty() || whole <= box.width() * (1 + kUsualGrowth)) return true;

  const int first = std::ranges::min(FBitmap.Bars, {}, &TRect::Left).Left;
  const int last = std::ranges::max(FBitmap.Bars, {}, &TRect::Right).Right;
  const double scale = box.width() / FBitmap.Width;
  const int width = even.Dot(last) - even.Dot(first);
  const double growth = width - (last - first) * scale;
  // The exact place makes the answer the same wherever the label lies between the dots.
  double left = box.x() + first * scale - shareLeft * growth;
  double right = left + width;
  // Where the bars do not grow, their quiet zone stays as it was designed. Among modules of one and
  // two dots, uneven ones are so hard to read that a lost quiet zone is better.
  if (FBitmap.Module.x * scale > 2) {
    if (shareLeft > 0) left -= even.Dot(first) - even.Dot(0);
    if (shareLeft < 1) right += even.Dot(FBitmap.Width) - even.Dot(last);
  }
  return FHasRoom({left, box.y(), right - left, box.height()});
}

QRectF TBarsPainter::Place(const TRect& pixels) const {
  if (FPlace.IsOnPaper) {
    const int left = FX.Dot(pixels.Left);
    const int top = FY.Dot(pixels.Top);
    // Even the thinnest bar gets at least one dot.
    return QRectF(left, top, std::max(FX.Dot(pixels.Right) - left, 1),
                  std::max(FY.Dot(pixels.Bottom) - top, 1));
  }
  const double scaleX = FPlace.Box.width() / FBitmap.Width;
  const double scaleY = FPlace.Box.height() / FBitmap.Height;
  return {FPlace.Box.x() + pixels.Left * scaleX, FPlace.Box.y() + pixels.Top * scaleY,
          pixels.Width() * scaleX, pixels.Height() * scaleY};
}

QRectF TBarsPainter::PaintedBox() const {
  QRectF box = Place(Whole());
  if (FPlace.DarkZone > 0) {
    const double zone = Place({0, 0, FPlace.DarkZone, 1}).width();
    box.adjust(-zone, -zone, zone, zone);
  }
  return FPlace.Turn.mapRect(box);
}

QTransform TBarsPainter::Following() const {
  if (!FPlace.IsOnPaper || FBitmap.IsEmpty() || FPlace.Box.isEmpty()) return FPlace.Turn;
  const QRectF rounded = Place(Whole());
  return QTransform::fromTranslate(rounded.x(), 0)
             .scale(rounded.width() / FPlace.Box.width(), 1)
             .translate(-FPlace.Box.x(), 0) *
         FPlace.Turn;
}

void TBarsPainter::Paint(QPainter& canvas, TBarColors colors) const {
  if (FBitmap.IsEmpty() || FPlace.Box.isEmpty()) return;
  const TPainterState state(canvas);
  canvas.setRenderHint(QPainter::Antialiasing, !FPlace.IsOnPaper);
  if (colors.Background != clNone) canvas.fillRect(PaintedBox(), ToQColor(colors.Background));
  const QColor ink = ToQColor(colors.Bars);
  FPlace.IsOnPaper ? PaintOnPaper(canvas, ink) : PaintOnScreen(canvas, ink);
  if (FBitmap.Hexagons.empty()) return;
  canvas.fillPath(MaxiCodePath(FBitmap, [this](const TRect& r) { return Place(r); }) * FPlace.Turn,
                  ink);
}

// Turns the rectangles here, because a rotated canvas fills them much more slowly.
void TBarsPainter::PaintOnPaper(QPainter& canvas, const QColor& ink) const {
  for (const TRect& bar : FBitmap.Bars) canvas.fillRect(FPlace.Turn.mapRect(Place(bar)), ink);
}

// Fills all bars as one path. Modules that are antialiased one by one would show seams.
void TBarsPainter::PaintOnScreen(QPainter& canvas, const QColor& ink) const {
  QPainterPath path;
  path.setFillRule(Qt::WindingFill);
  for (const TRect& bar : FBitmap.Bars) path.addRect(FPlace.Turn.mapRect(Place(bar)));
  canvas.fillPath(path, ink);
}

}  // namespace orv
