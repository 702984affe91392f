#include "driver/resources/qt/heading.h"

#include <qdrawutil.h>

#include <QPainter>

namespace thermui {

Heading::Heading(QString caption, QWidget* parent)
    : QLabel(caption.remove(u'&').trimmed(), parent) {
  setTextFormat(Qt::PlainText);
  QFont bold = font();
  bold.setBold(true);
  setFont(bold);
  setSizePolicy(QSizePolicy::Preferred, QSizePolicy::Fixed);
}

void Heading::paintEvent(QPaintEvent* event) {
  QLabel::paintEvent(event);
  QPainter painter(this);
  const int start = fontMetrics().horizontalAdvance(text()) + fontMetrics().horizontalAdvance(u'a');
  if (start < width())
    qDrawShadeLine(&painter, start, height() / 2, width(), height() / 2, palette());
}

}  // namespace thermui
