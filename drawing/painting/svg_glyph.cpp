#include "drawing/painting/svg_glyph.h"

#include <QPainter>
#include <QPixmapCache>
#include <QSvgRenderer>

namespace orv {

QPixmap SvgGlyph(const QString& resource, double pixelRatio) {
  const int side = qRound(kGlyphSide * pixelRatio);
  const QString key = resource + QString::number(side);
  QPixmap glyph;
  if (QPixmapCache::find(key, &glyph)) return glyph;
  QSvgRenderer drawing(resource);
  if (!drawing.isValid()) return glyph;
  glyph = QPixmap(side, side);
  glyph.fill(Qt::transparent);
  QPainter painter(&glyph);
  drawing.render(&painter);
  painter.end();
  glyph.setDevicePixelRatio(pixelRatio);
  QPixmapCache::insert(key, glyph);
  return glyph;
}

}  // namespace orv
