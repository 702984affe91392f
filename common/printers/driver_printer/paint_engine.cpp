#include "common/printers/driver_printer/paint_engine.h"

#include <QPainterPathStroker>
#include <QPixmap>

#include "common/printers/driver_printer/inks.h"
#include "common/printers/driver_printer/paths.h"

namespace orv {
namespace {

constexpr QSize kHatchSize(8, 8);

platform::RECTL ToDots(const QRectF& rect) {
  const platform::POINTL from = ToDot(rect.topLeft()), to = ToDot(rect.bottomRight());
  return {from.x, from.y, to.x, to.y};
}

// Returns the image rotated and mirrored by the transform. It is null when the edges would not stay
// horizontal and vertical.
QImage Oriented(const QImage& image, const QTransform& m) {
  if (m.type() <= QTransform::TxScale) return image.mirrored(m.m11() < 0, m.m22() < 0);
  if (!m.isAffine() || !qFuzzyIsNull(m.m11()) || !qFuzzyIsNull(m.m22())) return {};
  return image.transformed(QTransform().rotate(90)).mirrored(m.m21() > 0, m.m12() < 0);
}

QRectF StrokeBounds(const QPainterPath& path, const QPen& pen, const QTransform& transform) {
  const QPainterPathStroker stroker(pen);
  return pen.isCosmetic() ? stroker.createStroke(transform.map(path)).boundingRect()
                          : transform.mapRect(stroker.createStroke(path).boundingRect());
}

}  // namespace

TDriverPaintEngine::TDriverPaintEngine(std::unique_ptr<platform::DeviceContext> context)
    : QPaintEngine(AllFeatures), FContext(std::move(context)) {}

void TDriverPaintEngine::BeginPainting() {
  FClip.clear();
  FClipIsEnabled = true;
  FText.reset();
}

void TDriverPaintEngine::FinishPage() {
  FlushText();
  // The painter's clip remains for the next page, but the engine has lost it.
  FClipHasChanged = true;
}

void TDriverPaintEngine::FlushText() {
  if (FText) FContext->DrawText(FText->Text());
  FText.reset();
}

platform::DeviceContext& TDriverPaintEngine::Page() {
  FlushText();
  if (std::exchange(FClipHasChanged, false))
    FContext->SetClip(std::span(FClip).first(FClipIsEnabled ? FClip.size() : 0));
  return *FContext;
}

void TDriverPaintEngine::updateState(const QPaintEngineState& changed) {
  const DirtyFlags dirty = changed.state();
  if (dirty & DirtyClipPath) CombineClip(changed.clipOperation(), changed.clipPath());
  if (dirty & DirtyClipRegion) {
    QPainterPath path;
    path.addRegion(changed.clipRegion());
    CombineClip(changed.clipOperation(), path);
  }
  if (dirty & DirtyClipEnabled) {
    FClipIsEnabled = changed.isClipEnabled();
    FClipHasChanged = true;
  }
}

void TDriverPaintEngine::CombineClip(Qt::ClipOperation operation, const QPainterPath& path) {
  if (operation != Qt::IntersectClip) FClip.clear();
  if (operation != Qt::NoClip) FClip.push_back(ToFilledPath(path, state->transform()));
  FClipHasChanged = true;
}

void TDriverPaintEngine::drawPath(const QPainterPath& path) {
  Fill(path);
  Stroke(path);
}

void TDriverPaintEngine::drawPolygon(const QPointF* points, int count, PolygonDrawMode mode) {
  QPainterPath path;
  path.addPolygon(QPolygonF(QList<QPointF>(points, points + count)));
  if (mode != PolylineMode) {
    path.closeSubpath();
    path.setFillRule(mode == WindingMode ? Qt::WindingFill : Qt::OddEvenFill);
    Fill(path);
  }
  Stroke(path);
}

void TDriverPaintEngine::Fill(const QPainterPath& path) {
  const QBrush brush = state->brush();
  if (brush.style() == Qt::NoBrush) return;
  if (const std::optional<platform::Brush> ink = ToBrush(brush))
    return Page().FillPath(ToFilledPath(path, state->transform()), *ink);
  DrawRendered(state->transform().mapRect(path.controlPointRect()),
               [&](QPainter& painter) { painter.fillPath(path, brush); });
}

void TDriverPaintEngine::Stroke(const QPainterPath& path) {
  const QPen pen = state->pen();
  if (pen.style() == Qt::NoPen || pen.brush().style() == Qt::NoBrush) return;
  if (std::optional<platform::Brush> ink = ToBrush(pen.brush())) {
    StrokedPath stroke = ToStrokedPath(path, pen, state->transform());
    stroke.Pen.Ink = std::move(*ink);
    return Page().StrokePath(std::move(stroke.Path), stroke.Pen);
  }
  DrawRendered(StrokeBounds(path, pen, state->transform()),
               [&](QPainter& painter) { painter.strokePath(path, pen); });
}

std::optional<platform::Brush> TDriverPaintEngine::ToBrush(const QBrush& brush) const {
  platform::Brush result{.Mix = ToMix(state->compositionMode())};
  if (brush.style() == Qt::SolidPattern) {
    result.Color = ToColorRef(brush.color().rgb());
    result.Alpha = uint8_t(qRound(brush.color().alpha() * state->opacity()));
    return result;
  }
  const QTransform transform = state->transform();
  if (brush.gradient() ||
      std::max(transform.type(), brush.transform().type()) > QTransform::TxTranslate)
    return std::nullopt;
  const QRect tile({},
                   brush.style() == Qt::TexturePattern ? brush.textureImage().size() : kHatchSize);
  result.Pattern = ToPicture(Render(tile, [&](QPainter& painter) {
    painter.fillRect(transform.inverted().mapRect(QRectF(tile)), brush);
  }));
  return result;
}

QImage TDriverPaintEngine::Render(const QRect& area, const Painting& paint) const {
  QImage image(area.size(), QImage::Format_ARGB32_Premultiplied);
  if (image.isNull()) return image;
  image.fill(Qt::transparent);
  QPainter painter(&image);
  painter.setTransform(state->transform() * QTransform::fromTranslate(-area.left(), -area.top()));
  painter.setBrushOrigin(state->brushOrigin());
  painter.setOpacity(state->opacity());
  painter.setPen(state->pen());
  paint(painter);
  painter.end();
  return image;
}

void TDriverPaintEngine::DrawRendered(const QRectF& bounds, const Painting& paint) {
  // The page is drawn in strips, because Qt cannot draw on an image with more than 32,767 rows.
  constexpr int kStrip = 8192;
  const platform::SIZEL page = FContext->Caps().Printable;
  const QRect area =
      (bounds.adjusted(-1, -1, 1, 1) & QRectF(0, 0, page.cx, page.cy)).toAlignedRect();
  for (int top = area.top(); top <= area.bottom(); top += kStrip) {
    for (int left = area.left(); left <= area.right(); left += kStrip) {
      const QRect part = QRect(left, top, kStrip, kStrip) & area;
      Page().DrawPicture(ToDots(part), ToPicture(Render(part, paint)),
                         ToMix(state->compositionMode()));
    }
  }
}

void TDriverPaintEngine::drawPixmap(const QRectF& target, const QPixmap& pixmap,
                                    const QRectF& source) {
  if (!pixmap.isQBitmap()) return drawImage(target, pixmap.toImage(), source, Qt::AutoColor);
  // A bitmap is drawn in the pen's colour.
  DrawRendered(state->transform().mapRect(target),
               [&](QPainter& painter) { painter.drawPixmap(target, pixmap, source); });
}

void TDriverPaintEngine::drawImage(const QRectF& target, const QImage& image, const QRectF& source,
                                   Qt::ImageConversionFlags) {
  const QRectF bounds = state->transform().mapRect(target);
  const QRect pixels = source.toRect();
  // This must be a copy, because the image may use the caller's pixels, and the page keeps them
  // longer.
  const QImage upright = state->opacity() == 1 && QRectF(pixels) == source && !pixels.isEmpty()
                             ? Oriented(image.copy(pixels), state->transform())
                             : QImage();
  if (upright.isNull())
    DrawRendered(bounds, [&](QPainter& painter) { painter.drawImage(target, image, source); });
  else
    Page().DrawPicture(ToDots(bounds), ToPicture(upright), ToMix(state->compositionMode()));
}

void TDriverPaintEngine::drawTextItem(const QPointF& origin, const QTextItem& item) {
  const QBrush ink = state->pen().brush();
  const bool isPlainInk = ink.style() == Qt::SolidPattern && ink.isOpaque() &&
                          state->opacity() == 1 &&
                          ToMix(state->compositionMode()) == platform::R2_COPYPEN;
  std::optional<TDeviceText> piece;
  if (isPlainInk)
    piece = TDeviceText::From(*FContext, origin, item, state->transform(),
                              ToColorRef(ink.color().rgb()));
  // Qt then draws the text as outlines through drawPath.
  if (!piece) return QPaintEngine::drawTextItem(origin, item);
  if (FText && !FClipHasChanged && FText->Append(*FContext, *piece)) return;
  Page();
  FText = std::move(piece);
}

}  // namespace orv
