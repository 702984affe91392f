#include "model/objects/primitives/glyph_shape.h"

#include <QPaintEngine>

#include "model/objects/primitives/thin_strokes.h"

namespace orv {
namespace {

// Rounds a position to a sixteenth of a dot, which is finer than any printer needs. Print jobs for
// CUPS contain coordinates as texts, and more digits would double their size.
QPointF InSixteenths(QPointF dots) {
  constexpr double kSteps = 16;
  return {std::round(dots.x() * kSteps) / kSteps, std::round(dots.y() * kSteps) / kSteps};
}

// Returns whether the device only prints a dot when its middle lies in the stroke. Programs that
// render a PDF print every dot that the stroke touches.
bool InksMiddlesOnly(const QPainter& canvas, const TzelDeviceCapsInfo* device) {
  return !IsScreen(device) && canvas.paintEngine()->type() != QPaintEngine::Pdf;
}

}  // namespace

TZWDeChar::TZWDeChar(const TZWDeStrokes& strokes) : TZWDeChar() {
  for (const TZWDeFontStroke& stroke : strokes.Strokes) {
    if (FPolygons.empty() || FPolygons.back().Points().back() != stroke.P1)
      FPolygons.emplace_back().Add(stroke.P1);
    FPolygons.back().Add(stroke.P2);
  }
  StoreBounds(strokes.Bounds());
}

void TZWDeChar::AssignOutlines(const TZWDeChar& source, const TScaling& scaling) {
  FPolygons = source.FPolygons;
  StoreBounds(source.GetBounds());
  Apply(scaling);
}

void TZWDeChar::Apply(const TScaling& scaling) {
  for (TTextPoints& polygon : FPolygons) polygon.Apply(scaling);
  StoreBounds(scaling(GetBounds()));
  Changed();
}

void TZWDeChar::Resize(float width, float height) {
  if (!InPointUpdate()) Apply(TScaling::ToSize(GetBounds(), width, height));
}

bool TZWDeChar::InRect(const TRectF& r) const {
  return !FPolygons.empty() && !r.IsEmpty() && GetBounds().Intersects(r);
}

void TZWDeChar::Paint(QPainter& canvas, double x, double y, double zoom, int /*rotation*/,
                      const TzelDeviceCapsInfo* device) {
  if (FPolygons.empty()) return;
  const TPlacement place{x, y, zoom};
  QPainterPath path;
  path.setFillRule(FillRule());
  for (const TTextPoints& polygon : FPolygons) {
    const std::span<const TPointF> points = polygon.Points();
    QPolygonF outline(std::ssize(points));
    std::ranges::transform(points, outline.begin(), [&](TPointF p) {
      return IsScreen(device) ? place.Exact(p) : InSixteenths(place.Exact(p));
    });
    path.addPolygon(outline);
  }
  TInk ink = FigureInk(zoom);
  ink.Pen.setColor(ToQColor(FineInk(Pen().Color(), device)));
  ink.Brush.setColor(ToQColor(FineInk(Brush().GetColor(), device)));
  if (!ink.HasPen() && InksMiddlesOnly(canvas, device))
    AddMissedDots(path, canvas.combinedTransform());
  ink.Draw(canvas, path, device);
}

const TPropertyTable& TZWDeChar::Published() const {
  static const TPropertyTable kTable{"TZWDeChar", {}, &TZWDeCustomPolyPolygon::Published()};
  return kTable;
}

}  // namespace orv
