#include "drawing/surface/page_buffer.h"

#include <QPainter>
#include <QRegion>

namespace orv {
namespace {

int64_t SizeOf(const TRect& r) {
  return int64_t{r.Width()} * r.Height();
}

}  // namespace

void TPageBuffer::Show(const TRect& part, double pixelRatio) {
  if (part == FPart && pixelRatio == FImage.devicePixelRatio()) return;
  QImage image((QSizeF(part.Width(), part.Height()) * pixelRatio).toSize(), QImage::Format_RGB32);
  image.setDevicePixelRatio(pixelRatio);
  const TRect common = part.Intersected(FPart);
  // With a fractional pixel ratio, the pixels of the old and the new image do not align.
  FIsStale = FIsStale || common.IsEmpty() || pixelRatio != FImage.devicePixelRatio() ||
             pixelRatio != std::floor(pixelRatio);
  const TRect before = std::exchange(FPart, part);
  if (!FIsStale) {
    QPainter painter(&image);
    painter.drawImage((before.TopLeft() - part.TopLeft()).ToQt(), FImage);
    for (const QRect& r : QRegion(part.ToQt()).subtracted(common.ToQt()))
      AddStale(TRect::FromQt(r));
  }
  FImage = std::move(image);
}

void TPageBuffer::AddStale(const TRect& area) {
  TRect shown = area.Intersected(FPart);
  if (FIsStale || shown.IsEmpty()) return;
  // Merge areas where drawing both as one costs no more.
  std::erase_if(FStaleAreas, [&](const TRect& r) {
    const TRect both = r.United(shown);
    const bool isCheap = SizeOf(both) <= SizeOf(r) + SizeOf(shown);
    if (isCheap) shown = both;
    return isCheap;
  });
  FStaleAreas.push_back(shown);
  constexpr size_t kMost = 16;
  if (FStaleAreas.size() <= kMost) return;
  for (const TRect& r : FStaleAreas) shown = shown.United(r);
  FStaleAreas = {shown};
}

std::vector<TRect> TPageBuffer::TakeStale() {
  std::vector<TRect> areas = std::exchange(FStaleAreas, {});
  if (std::exchange(FIsStale, false)) areas = {FPart};
  std::erase_if(areas, [&](TRect& r) { return (r = r.Intersected(FPart)).IsEmpty(); });
  return areas;
}

}  // namespace orv
