// The part of the page that shows in the window, as it was drawn last, with the areas of it that
// have to be drawn again. Rectangles are in pixels of the zoomed page, from its corner.
#pragma once

#include <QImage>

#include "drawing/geometry/rects.h"

namespace orv {

class TPageBuffer {
 public:
  const TRect& Part() const { return FPart; }
  QImage& Image() { return FImage; }
  const QImage& Image() const { return FImage; }

  // Shows another part of the page and keeps what the two have in common. `pixelRatio` is how many
  // pixels of the screen there are to one of the window.
  void Show(const TRect& part, double pixelRatio);

  void SetStale() { FIsStale = true; }
  void AddStale(const TRect& area);
  // The areas, which count as drawn from then on.
  std::vector<TRect> TakeStale();

 private:
  QImage FImage;
  TRect FPart;
  std::vector<TRect> FStaleAreas;
  bool FIsStale = true;  // all of it
};

}  // namespace orv
