#include "drawing/editor/guides/orientation_icon.h"

#include <QPainter>
#include <QSvgRenderer>

namespace orv {

QImage OrientationIcon(TZWDeEditorOrient orientation, int side) {
  QImage icon(side, side, QImage::Format_ARGB32_Premultiplied);
  if (icon.isNull()) return icon;
  icon.fill(Qt::transparent);
  QSvgRenderer drawing(orientation == TZWDeEditorOrient::zwedtDesOrientLandscape
                           ? QStringLiteral(":/editor/guides/orient_landscape.svg")
                           : QStringLiteral(":/editor/guides/orient_portrait.svg"));
  QPainter painter(&icon);
  drawing.render(&painter);
  painter.end();
  return icon;
}

}  // namespace orv
