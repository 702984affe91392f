// Painting functions for all shapes: rotated canvases and pictures.
#include "drawing/geometry/convert.h"
#include "drawing/painting/painter_state.h"
#include "drawing/pictures/bitmap_rotation.h"
#include "drawing/pictures/bitmap_shrinking.h"
#include "drawing/shapes/shape_base.h"
#include "drawing/shapes/shape_surface.h"

namespace orv {
namespace {

using enum TZWDeShapePictureStyle;

QTransform TurnAbout(QPointF center, double angle) {
  return QTransform::fromTranslate(center.x(), center.y())
      .rotate(-angle)
      .translate(-center.x(), -center.y());
}

// Returns the largest rectangle with this ratio of width to height that fits in `r`, centred.
QRectF WithRatio(const QRectF& r, double ratio) {
  QSizeF size = r.size();
  if (ratio > size.width() / size.height()) {
    size.setHeight(size.width() / ratio);
  } else {
    size.setWidth(size.height() * ratio);
  }
  QRectF fitted(QPointF(), size);
  fitted.moveCenter(r.center());
  return fitted;
}

// Returns the area that a picture of this size covers. For tiles, it includes all of them.
QRect PlaceIn(const QRect& r, QSize size, TZWDeShapePictureStyle style) {
  const auto tiled = [](int length, int tile) { return (length + tile - 1) / tile * tile; };
  switch (style) {
    case zwdspCenter:
      return {r.left() + RoundToEven(r.width() / 2.0) - RoundToEven(size.width() / 2.0),
              r.top() + RoundToEven(r.height() / 2.0) - RoundToEven(size.height() / 2.0),
              size.width(), size.height()};
    case zwdspDefault:
      return {r.topLeft(), size};
    case zwdspTiled:
      return {r.left(), r.top(), tiled(r.width(), size.width()), tiled(r.height(), size.height())};
    case zwdspStretch:
      break;
  }
  return r;
}

// Draws tiles one by one, but only those that are visible on the device.
void DrawLargeTiles(QPainter& canvas, const QRect& place, const TGraphic& graphic, QSize tile) {
  const QRectF device(0, 0, canvas.device()->width(), canvas.device()->height());
  const QRect shown =
      canvas.combinedTransform().inverted().mapRect(device).intersected(place).toAlignedRect();
  if (shown.isEmpty()) return;
  const QPoint skipped = shown.topLeft() - place.topLeft();
  for (int y = shown.top() - skipped.y() % tile.height(); y <= shown.bottom(); y += tile.height())
    for (int x = shown.left() - skipped.x() % tile.width(); x <= shown.right(); x += tile.width())
      graphic.Draw(canvas, QRectF(QPointF(x, y), tile));
}

void DrawTiles(QPainter& canvas, const QRect& place, const TGraphic& graphic, QSize tile) {
  constexpr int64_t kLargeTile = 1'000'000;
  if (int64_t{tile.width()} * tile.height() > kLargeTile)
    return DrawLargeTiles(canvas, place, graphic, tile);
  const QImage image = graphic.RenderForWork();
  QBrush brush(image);
  brush.setTransform(
      QTransform::fromTranslate(place.left(), place.top())
          .scale(double(tile.width()) / image.width(), double(tile.height()) / image.height()));
  canvas.fillRect(place, brush);
}

}  // namespace

void TZWDeShapeBase::SetRotationMatrix(QPainter& canvas, double angle, double x, double y,
                                       double zoom) const {
  if (!Has(TZWDeShapeStyle::zwssCanRotate) || angle == 0) return;
  if (zoom == 0 && !GetSurface()) return;
  if (zoom == 0) zoom = GetSurface()->GetZoom();
  TPointF center = RotationPoint();
  center.Zoom(zoom);
  if (RotationCenter() == TZWDeRotationCenter::zwdroRefPoint)
    center = TPointF(TZWDeUtils::Point(center));
  canvas.setWorldTransform(TurnAbout({center.x + x, center.y + y}, angle), true);
}

void TZWDeShapeBase::DrawPicture(QPainter& canvas, const TRect& r, double zoom,
                                 const TzelDeviceCapsInfo* device, bool disabled, int angle,
                                 bool fixed) {
  if (r.IsEmpty() || !(HasPicture() || HasEmptyPicture())) return;
  TZWDePicture& holder = Picture();
  const TPicture& picture = disabled ? holder.DisabledPicture() : holder.Picture();
  if (picture.IsEmpty()) return;
  const TGraphic& graphic = *picture.Graphic();

  const double scale = zoom / CoordsPixelsPerMMConvertValue;
  const QSize size(RoundToEven(graphic.Size().width() * scale),
                   RoundToEven(graphic.Size().height() * scale));
  if (size.isEmpty() && PictureStyle() != zwdspStretch) return;
  const QRect place = PlaceIn(r.ToQt(), size, PictureStyle());
  QRectF target = place;
  if (PictureStyle() == zwdspStretch && holder.KeepRatio() && holder.WHRatio() > 0 && !fixed)
    target = WithRatio(target, holder.WHRatio());

  const TPainterState state(canvas);
  canvas.setRenderHints(QPainter::Antialiasing | QPainter::SmoothPixmapTransform, IsScreen(device));
  try {
    // On the screen, the canvas itself is already rotated.
    const bool isTurned = device && device->IsGDIPrinting && angle != 0 && !graphic.IsDrawing();
    if (isTurned && fixed) {
      const QImage turned = RotateBitmapAnyAngle(graphic.RenderForWork(), -angle, clNone);
      return canvas.drawImage(target, turned);
    }
    if (isTurned) canvas.setWorldTransform(TurnAbout(r.ToQt().toRectF().center(), angle), true);
    if (PictureStyle() == zwdspTiled) {
      DrawTiles(canvas, place, graphic, size);
    } else if (PictureStyle() == zwdspStretch && NoAntialiasing && !graphic.IsDrawing()) {
      canvas.setRenderHint(QPainter::SmoothPixmapTransform, false);
      canvas.drawImage(target, ShrinkKeepingBlack(graphic.RenderForWork(), target.size().toSize()));
    } else {
      picture.Draw(canvas, target);
    }
  } catch (const std::exception&) {
    // When a picture cannot be drawn, its place stays empty.
  }
}

void TZWDeShapeBase::PaintIn(QPainter& canvas, double x, double y, double zoom, const TRectF& r) {
  if (!r.IsEmpty() && Extent().Intersects(r)) Paint(canvas, x, y, zoom, 0, nullptr);
}

void TZWDeShapeBase::DrawSelectionIn(QPainter& canvas, double x, double y,
                                     const TZWDeDragPoint& drag, const TZWDeSelectionData& data,
                                     const TRectF& r, double zoom) {
  if (!r.IsEmpty() && Extent().Intersects(r)) DrawSelection(canvas, x, y, drag, data, zoom);
}

}  // namespace orv
