#include "drawing/painting/smoothing.h"

namespace orv {
namespace {

// Returns whether horizontal and vertical lines stay horizontal or vertical. That includes quarter
// turns.
bool IsUpright(const QTransform& t) {
  return (qFuzzyIsNull(t.m12()) && qFuzzyIsNull(t.m21())) ||
         (qFuzzyIsNull(t.m11()) && qFuzzyIsNull(t.m22()));
}

bool HasOddWidth(const QPen& pen, double pixelsPerUnit) {
  if (pen.style() == Qt::NoPen) return false;
  const long width = std::lround(pen.widthF() * (pen.isCosmetic() ? 1 : pixelsPerUnit));
  return width == 0 || width % 2 != 0;
}

void Switch(QPainter& canvas, QPainter::RenderHints hints) {
  const QPainter::RenderHints before = canvas.renderHints();
  if (hints & before) canvas.setRenderHints(hints & before, false);
  if (hints & ~before) canvas.setRenderHints(hints & ~before, true);
}

}  // namespace

TSmoothing::TSmoothing(QPainter& canvas, const TzelDeviceCapsInfo* device, TEdges edges)
    : FCanvas(canvas) {
  const QTransform& world = canvas.worldTransform();
  const bool isUpright = IsUpright(world);
  const bool isSmooth = IsScreen(device) && !(isUpright && edges == TEdges::Upright);

  QPainter::RenderHints wanted = canvas.renderHints();
  wanted.setFlag(QPainter::Antialiasing, isSmooth);
  // A hatch is a small repeated picture. Without smoothing, it would show moiré when it is rotated.
  wanted.setFlag(QPainter::SmoothPixmapTransform, isSmooth && !isUpright);
  FSwitchedHints = wanted ^ canvas.renderHints();
  Switch(canvas, FSwitchedHints);

  if (!isSmooth || !isUpright) return;
  const double ratio = canvas.device()->devicePixelRatio();
  if (!HasOddWidth(canvas.pen(), ratio * std::abs(world.m11() + world.m12()))) return;
  FUnshifted = world;
  canvas.setWorldTransform(*FUnshifted * QTransform::fromTranslate(0.5 / ratio, 0.5 / ratio));
}

TSmoothing::~TSmoothing() {
  if (FUnshifted) FCanvas.setWorldTransform(*FUnshifted);
  Switch(FCanvas, FSwitchedHints);
}

}  // namespace orv
