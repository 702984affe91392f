// How a surface paints its window. The visible part of the page has a buffer of its own. A second
// buffer contains that part together with everything around it.
#include <QPainter>

#include "base/scope_guard.h"
#include "drawing/geometry/convert.h"
#include "drawing/painting/outlines.h"
#include "drawing/painting/pixel_lines.h"
#include "drawing/surface/page_background.h"
#include "drawing/surface/surface.h"

namespace orv {
namespace {

// How far shapes may paint beyond their extent, in pixels.
constexpr int kReach = 2;

// Returns the size of an image with the same number of pixels as this part of the screen.
QSize PixelsOf(const TRect& r, double ratio) {
  return (r.ToQt().size().toSizeF() * ratio).toSize();
}

}  // namespace

TRect TZWDeSurface::PageOnScreen() const {
  const TRectF page = LayerBounds().Page;
  const TPoint corner = TZWDeUtils::Point(page.TopLeft());
  return {corner.x, corner.y, corner.x + RoundToEven(page.Width()),
          corner.y + RoundToEven(page.Height())};
}

void TZWDeSurface::AreaChanged(const TRectF& area) {
  FIndexes.clear();
  const double zoom = GetZoom();
  const TRect pixels{
      RoundToEven(std::floor(area.Left * zoom)), RoundToEven(std::floor(area.Top * zoom)),
      RoundToEven(std::ceil(area.Right * zoom)), RoundToEven(std::ceil(area.Bottom * zoom))};
  FLayerBuffer.AddStale(pixels.Grown(kReach));
}

void TZWDeSurface::UpdateLocked() {
  if (!TZWDeCustomScrollControl::InUpdate()) RefreshBuffers();
}

void TZWDeSurface::RefreshBuffers() {
  if (FDestroying || TZWDeCustomScrollControl::InUpdate()) return;
  FReupdateBuffers = true;
  if (FUpdatingBuffers) return;
  {
    FUpdatingBuffers = true;
    const base::ScopeGuard done([this] { FUpdatingBuffers = false; });
    BeforeUpdateBuffers();
    // Shapes may change while they are being painted. The change is painted once more, but only
    // once, because some shapes change with each painting.
    for (int round = 0; round < 2 && std::exchange(FReupdateBuffers, false); ++round)
      UpdateClientBuffer(UpdateLayerBuffer());
    FReupdateBuffers = false;
  }
  AfterUpdateBuffers();
}

void TZWDeSurface::UpdateClientBuffer(const std::vector<TRect>& drawn) {
  const TRect page = PageOnScreen();
  QRegion stale;
  // Selection marks reach beyond their shapes, so the whole area is redrawn.
  if (FClientStale || !FitsWindow() || page != FComposedPage || (FHasMarks && !drawn.empty()))
    stale = GetClientRect().ToQt();
  // On a screen with a fractional pixel ratio, neighbouring areas share the pixels at their edges.
  for (const TRect& area : drawn) stale += TRect(area.Moved(page.Left, page.Top).Grown(1)).ToQt();
  if (stale.isEmpty()) return;
  Compose(stale);
  for (const QRect& part : stale) Invalidate(TRect::FromQt(part));
}

std::vector<TRect> TZWDeSurface::UpdateLayerBuffer() {
  // Within a batch the shapes are not ready to be painted. The end of the batch redraws them.
  if (InUpdate()) {
    ++FChangeCount;
    return {};
  }
  const TRect page = PageOnScreen();
  const TRect visible = page.Intersected(GetClientRect());
  FLayerBuffer.Show(visible.IsEmpty() ? TRect() : visible.Moved(-page.Left, -page.Top),
                    devicePixelRatioF());
  const std::vector<TRect> areas = FLayerBuffer.TakeStale();
  if (areas.empty()) return areas;
  QPainter painter(&FLayerBuffer.Image());
  BeforeLayerPaint(painter);
  painter.translate(-FLayerBuffer.Part().Left, -FLayerBuffer.Part().Top);
  // Otherwise the hatches of rotated shapes would move against the shapes when the page is
  // scrolled.
  painter.setRenderHint(QPainter::NonCosmeticBrushPatterns);
  for (const TRect& area : areas) {
    painter.setClipRect(area.ToQt());
    DrawPage(painter, area);
  }
  AfterLayerPaint(painter);
  return areas;
}

void TZWDeSurface::DrawPage(QPainter& painter, const TRect& area) {
  const TRectF page = LayerBounds().Page;
  const TPageBackground background{FLayerProperties,
                                   FGridProperties,
                                   SurfaceColor(),
                                   GetZoom(),
                                   {0, 0, RoundToEven(page.Width()), RoundToEven(page.Height())}};
  background.DrawColors(painter, area);
  DrawPicture(painter);
  background.DrawGrid(painter, area);

  TRectF part = TZWDeUtils::Rect(area.Grown(kReach));
  part.Zoom(1 / GetZoom());
  for (int i = 0; i < GetLayerCount(); ++i) {
    TZWDeLayer& layer = *GetLayer(i);
    if (layer.Visible() && !layer.InDestroy()) layer.PaintIn(painter, 0, 0, GetZoom(), part);
  }
}

TRect TZWDeSurface::GetPictureRect() const {
  const TRectF page = LayerBounds().Page;
  const int x = PictureProps().HorizontalIndent();
  const int y = PictureProps().VerticalIndent();
  return {x, y, RoundToEven(page.Width()) - x, RoundToEven(page.Height()) - y};
}

void TZWDeSurface::DrawPicture(QPainter& painter) {
  if (!PictureProps().HasPicture()) return;
  PictureProps().Draw(painter, GetPictureRect(),
                      {RoundToEven(PictureProps().Width() * GetZoom()),
                       RoundToEven(PictureProps().Height() * GetZoom())});
}

void TZWDeSurface::Compose(const QRegion& clientPart) {
  const TRect client = GetClientRect();
  const TRect page = PageOnScreen();
  const QRect shown = TRect(FLayerBuffer.Part().Moved(page.Left, page.Top)).ToQt();
  if (!FitsWindow()) {
    FClientBuffer = QImage(PixelsOf(client, devicePixelRatioF()), QImage::Format_RGB32);
    FClientBuffer.setDevicePixelRatio(devicePixelRatioF());
  }
  if (FClientBuffer.isNull()) return;
  // Within a batch the image of the page is out of date, and so is the composed image.
  FClientStale = InUpdate();
  FComposedPage = page;
  QPainter painter(&FClientBuffer);
  painter.setClipRegion(clientPart);
  for (const QRect& r : QRegion(client.ToQt()).subtracted(shown))
    FillRect(painter, TRect::FromQt(r), SurfaceColor());
  painter.drawImage(shown.topLeft(), FLayerBuffer.Image());
  if (!shown.isEmpty()) DrawLayerFrame(painter);
  FHasMarks = DrawSelection(painter);
}

void TZWDeSurface::DrawLayerFrame(QPainter& painter) const {
  if (!FFrameProperties.Visible()) return;
  const TRect page = PageOnScreen();
  constexpr int kFar = 1 << 20;
  const int offset = std::min(FFrameProperties.ShadowOffset(), kFar);
  if (FFrameProperties.ShadowColor() != clNone) {
    const TRect shadow = page.Moved(offset, offset);
    FillRect(painter, {page.Right, shadow.Top, shadow.Right, shadow.Bottom},
             FFrameProperties.ShadowColor());
    FillRect(painter, {shadow.Left, page.Bottom, shadow.Right, shadow.Bottom},
             FFrameProperties.ShadowColor());
  }
  if (FFrameProperties.Color() == clNone) return;
  painter.setPen(ToQColor(FFrameProperties.Color()));
  TZWDeGraphicUtils::Rectangle(painter, page, false);
}

bool TZWDeSurface::FitsWindow() const {
  const double ratio = devicePixelRatioF();
  return FClientBuffer.devicePixelRatio() == ratio &&
         FClientBuffer.size() == PixelsOf(GetClientRect(), ratio);
}

void TZWDeSurface::Paint(QPainter& painter) {
  // The window may have been resized during a batch.
  if (FReupdateBuffers || !FitsWindow()) RefreshBuffers();
  painter.drawImage(0, 0, FClientBuffer);
}

}  // namespace orv
