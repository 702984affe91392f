#include "plugins/output/viewer/program_view.h"

#include <QFontDatabase>
#include <QPainter>
#include <QScrollBar>
#include <algorithm>

namespace orv {
namespace {

bool IsEditingKey(const QKeyEvent& key) {
  constexpr QKeySequence::StandardKey kKeys[] = {QKeySequence::Copy, QKeySequence::SelectAll,
                                                 QKeySequence::Cut, QKeySequence::Paste,
                                                 QKeySequence::Delete};
  return std::ranges::any_of(kKeys, [&](auto standard) { return key.matches(standard); });
}

}  // namespace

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
  // The bar knows the width of the lines only when they are laid out, which painting does.
  viewport()->repaint();
  horizontalScrollBar()->setValue(left);
}

// A read-only text leaves these keys to the window's shortcuts, and the designer would then cut,
// paste or delete objects of the label.
bool TProgramView::event(QEvent* event) {
  if (event->type() != QEvent::ShortcutOverride || !IsEditingKey(*static_cast<QKeyEvent*>(event)))
    return QPlainTextEdit::event(event);
  event->accept();
  return true;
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
