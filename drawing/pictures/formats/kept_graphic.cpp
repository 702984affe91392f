#include "drawing/pictures/formats/kept_graphic.h"

#include <QPainter>

#include "drawing/pictures/formats/empty_picture.h"

namespace orv {

QSize TKeptGraphic::Size() const {
  return FData.isEmpty() ? QSize(0, 0) : EmptyPicture().size();
}

void TKeptGraphic::Draw(QPainter& painter, const QRectF& target) const {
  painter.drawImage(target, EmptyPicture());
}

}  // namespace orv
