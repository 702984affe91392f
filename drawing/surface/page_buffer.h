// Caches the image of the visible part of the page, and the areas of it that have to be redrawn.
// Rectangles are in pixels of the zoomed page, from its corner.
#pragma once

#include <QImage>

#include "drawing/geometry/rects.h"

namespace orv {

class TPageBuffer {
 public:
  const TRect& Part() const { return FPart; }
  QImage& Image() { return FImage; }
  const QImage& Image() const { return FImage; }

  // Changes the visible part of the page and keeps the pixels that the old and the new one share.
  // `pixelRatio` is the device pixel ratio.
  void Show(const TRect& part, double pixelRatio);

  void SetStale() { FIsStale = true; }
  void AddStale(const TRect& area);
  // Returns the areas to redraw and marks them as up to date.
  std::vector<TRect> TakeStale();

 private:
  QImage FImage;
  TRect FPart;
  std::vector<TRect> FStaleAreas;
  bool FIsStale = true;  // the whole image has to be redrawn
};

}  // namespace orv
