#include "plugins/output/viewer/program_view.h"

#include <QFontDatabase>
#include <QPainter>
#include <QScrollBar>

namespace orv {

TProgramView::TProgramView() {
  setReadOnly(true);
  setTextInteractionFlags(Qt::TextSelectableByMouse | Qt::TextSelectableByKeyboard);
  setLineWrapMode(NoWrap);
  setFont(QFontDatabase::systemFont(QFontDatabase::FixedFont));
}

void TProgramView::ShowProgram(const QString& text) {
  if (std::exchange(FText, text) == text) return;
  const int left = horizontalScrollBar()->value();
  const int top = verticalScrollBar()->value();
  setPlainText(text);
  verticalScrollBar()->setValue(top);
  // repaint() calculates the width of the lines. Without it, the scroll bar would not accept the
  // old position.
  viewport()->repaint();
  horizontalScrollBar()->setValue(left);
}

void TProgramView::paintEvent(QPaintEvent* event) {
  constexpr int kMarginColumn = 80;
  QPlainTextEdit::paintEvent(event);
  if (FText.isEmpty()) return;
  const double margin = contentOffset().x() + document()->documentMargin() +
                        kMarginColumn * QFontMetricsF(font()).horizontalAdvance(u' ');
  QPainter(viewport()).fillRect(qRound(margin), 0, 1, height(), palette().mid());
}

}  // namespace orv
