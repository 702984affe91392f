#include "packages/framework/controls/swatch.h"

#include <QPainter>

namespace orv {

QIcon Swatch(QSize size, const std::function<void(QPainter&, const QRectF&)>& paint) {
  QIcon icon;
  for (const int ratio : {1, 2}) {
    QPixmap pixmap(size * ratio);
    pixmap.setDevicePixelRatio(ratio);
    pixmap.fill(Qt::gray);
    const QRectF inside = QRectF(QPointF(), size).adjusted(1, 1, -1, -1);
    QPainter painter(&pixmap);
    painter.setClipRect(inside);
    painter.fillRect(inside, Qt::white);
    paint(painter, inside);
    painter.end();
    icon.addPixmap(pixmap);
  }
  return icon;
}

}  // namespace orv
