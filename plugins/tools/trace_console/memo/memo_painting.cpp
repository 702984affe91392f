#include <QPainter>

#include "plugins/tools/trace_console/memo/memo_view.h"

namespace orv {

QRect TMemoView::RectOf(QPoint cell) const {
  const QPoint shown = cell - VisibleCells().topLeft();
  return {{TextLeft() + shown.x() * FCell.width(), shown.y() * FCell.height()}, FCell};
}

void TMemoView::paintEvent(QPaintEvent*) {
  QPainter painter(viewport());
  const QRect visible = VisibleCells();
  for (int row = visible.top(); row <= visible.bottom() + 1 && row < FLines.Count(); ++row)
    PaintLine(painter, row);
  if (RightMarginVisible && RightMargin > visible.left())
    painter.fillRect(RectOf({RightMargin, 0}).left(), 0, 1, height(), RightMarginColor);
  PaintGutter(painter);
  if (const QRect caret = RectOf(FCaret); hasFocus() && caret.left() >= TextLeft())
    painter.fillRect(caret.left() - 1, caret.top() + 1, 2, caret.height() - 2, palette().text());
}

void TMemoView::PaintLine(QPainter& painter, int row) const {
  const TLineAttr& attr = FLines.GetAttrs(row);
  if (attr.FC.isValid() && attr.FC == attr.BC) return;
  QColor ink = attr.FC.isValid() ? attr.FC : palette().text().color();
  QColor ground = attr.BC.isValid() ? attr.BC : palette().base().color();
  if (!attr.BC.isValid() && ground.lightnessF() < 0.5) ink = ink.lighter(160);
  if (const auto [begin, end] = Selection(); begin != end && row >= begin.y() && row <= end.y()) {
    ink = palette().highlightedText().color();
    ground = palette().highlight().color();
  }
  QFont style = font();
  style.setBold(attr.Bold);
  style.setItalic(attr.Italic);
  style.setUnderline(attr.Underline);
  style.setStrikeOut(attr.StrikeOut);
  painter.setFont(style);
  painter.setPen(ink);

  const QRect visible = VisibleCells();
  const QString text = FLines[row].mid(visible.left(), visible.width() + 1);
  const QRect first = RectOf({visible.left(), row});
  painter.fillRect(first.left(), first.top(), static_cast<int>(text.size()) * first.width(),
                   first.height(), ground);
  const int baseline = first.top() + painter.fontMetrics().ascent();
  for (int column = 0; column < text.size(); ++column)
    if (!text[column].isSpace() && !text[column].isLowSurrogate())
      painter.drawText(first.left() + column * first.width(), baseline,
                       text.mid(column, text[column].isHighSurrogate() ? 2 : 1));
}

void TMemoView::PaintGutter(QPainter& painter) const {
  painter.fillRect(0, 0, GutterWidth - 2, height(), palette().window());
  painter.fillRect(GutterWidth - 1, 0, 1, height(), QColor(128, 128, 128));
  painter.setFont(QFont(QStringLiteral("Tahoma"), 10));
  painter.setPen(palette().windowText().color());
  const QRect visible = VisibleCells();
  const int last = ShowLineCountInGutter ? std::min(visible.bottom() + 1, FLines.Count() - 1) : -1;
  for (int row = visible.top(); row <= last; ++row)
    painter.drawText(3, RectOf({0, row}).top(), GutterWidth - 5, FCell.height(), Qt::AlignVCenter,
                     QString::number(row + 1));
  if (OnPaintGutter) OnPaintGutter(painter);
}

}  // namespace orv
