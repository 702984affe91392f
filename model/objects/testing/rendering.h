// Paints shapes into images, so that tests can check the pixels.
#pragma once

#include <QImage>
#include <QPainter>

#include "drawing/shapes/shape_base.h"

namespace orv::testing {

inline constexpr TzelDeviceCapsInfo kPaper{.Technology = TzelDeviceCapsInfo::kRasterPrinter};

struct TRendering {
  double Zoom = 1;
  int Rotation = 0;
  const TzelDeviceCapsInfo* Device = &kPaper;
  QSize Size = {300, 300};
};

// Paints the shape on a white image.
inline QImage Render(TZWDeShapeBase& shape, const TRendering& how = {}) {
  QImage image(how.Size, QImage::Format_RGB32);
  image.fill(Qt::white);
  QPainter canvas(&image);
  shape.Paint(canvas, 0, 0, how.Zoom, how.Rotation, how.Device);
  return image;
}

inline bool IsInked(const QImage& image, int x, int y) {
  return image.pixelColor(x, y) != Qt::white;
}

// Returns the bounds of all pixels of this colour, or of all that are not white.
inline QRect InkBox(const QImage& image, QColor color = {}) {
  QRect box;
  for (int y = 0; y < image.height(); ++y) {
    for (int x = 0; x < image.width(); ++x) {
      if (color.isValid() ? image.pixelColor(x, y) == color : IsInked(image, x, y))
        box |= QRect(x, y, 1, 1);
    }
  }
  return box;
}

}  // namespace orv::testing
