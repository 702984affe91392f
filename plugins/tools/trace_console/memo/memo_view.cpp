#include "plugins/tools/trace_console/memo/memo_view.h"

#include <QEvent>
#include <QScrollBar>
#include <cmath>

#include "plugins/tools/trace_console/memo/stops.h"

namespace orv {

TMemoView::TMemoView(QWidget* parent) : QAbstractScrollArea(parent) {
  QFont fixed(QStringLiteral("Courier New"), 10);
  fixed.setStyleHint(QFont::Monospace);
  setFont(fixed);
  MeasureCell();
  viewport()->setCursor(Qt::IBeamCursor);
  // The width of the visible rows decides how far this bar goes. If it could disappear, it would do
  // so and come back for ever while the only long line is in the row that it covers.
  setHorizontalScrollBarPolicy(Qt::ScrollBarAlwaysOn);
  FLines.OnChange = [this] {
    FAnchor.reset();
    if (FUpdateLock == 0) UpdateEditorSize();
  };
}

int TMemoView::Add(const QString& text, const TLineAttr& attr) {
  const int count = FLines.Add(text, attr);
  if (OnLineCountChange) OnLineCountChange();
  return count;
}

void TMemoView::Clear() {
  FLines.Clear();
  SetCaret({});
  if (OnLineCountChange) OnLineCountChange();
}

void TMemoView::EndUpdate() {
  FUpdateLock = std::max(FUpdateLock - 1, 0);
  if (FUpdateLock > 0) return;
  UpdateEditorSize();
  if (OnChangeStatus) OnChangeStatus();
}

QRect TMemoView::VisibleCells() const {
  return {horizontalScrollBar()->value(), verticalScrollBar()->value(),
          std::max((viewport()->width() - TextLeft()) / FCell.width(), 1),
          std::max(viewport()->height() / FCell.height(), 1)};
}

void TMemoView::MeasureCell() {
  QFont widest = font();
  widest.setBold(true);
  widest.setItalic(true);
  const QFontMetrics metrics(widest);
  FCell = QSize(metrics.horizontalAdvance(u'W'), metrics.height()).expandedTo({1, 1});
  UpdateEditorSize();
}

void TMemoView::UpdateEditorSize() {
  // Lines can be longer than the right margin, and must be accessible by scrolling.
  int columns = WordWrap ? std::max(RightMargin, FCaret.x() + 1) : kMaxX;
  const QRect visible = VisibleCells();
  for (int row = visible.top(); row <= visible.bottom(); ++row)
    columns = std::clamp(FLines.Length(row), std::min(columns, kMaxX), kMaxX);
  const auto fit = [](QScrollBar& bar, int count, int shown) {
    bar.setPageStep(std::max(shown - 1, 1));
    bar.setRange(0, std::max(count - shown, 0));
  };
  fit(*horizontalScrollBar(), columns, visible.width());
  fit(*verticalScrollBar(), std::max(FLines.Count(), CursorBeyondEOF ? FCaret.y() + 1 : 0),
      visible.height());
  viewport()->update();
}

void TMemoView::changeEvent(QEvent* event) {
  if (event->type() == QEvent::FontChange) MeasureCell();
  QAbstractScrollArea::changeEvent(event);
}

void TMemoView::scrollContentsBy(int, int) {
  UpdateEditorSize();
  if (OnScroll) OnScroll();
}

void TMemoView::SetLeftTop(QPoint cell) {
  verticalScrollBar()->setValue(cell.y());
  horizontalScrollBar()->setValue(cell.x());
}

void TMemoView::MakeRowVisible(int row) {
  const QRect visible = VisibleCells();
  if (row < visible.top() || row > visible.bottom())
    verticalScrollBar()->setValue(row - visible.height() / 2);
}

QPoint TMemoView::Mouse2Caret(QPoint point) const {
  const QRect visible = VisibleCells();
  const auto column = static_cast<int>(std::lrint(1.0 * (point.x() - TextLeft()) / FCell.width()));
  const int row = visible.top() + std::max(point.y() / FCell.height(), 0);
  return {visible.left() + std::clamp(column, 0, visible.width() - 1),
          std::max(std::min(row, FLines.Count() - 1), 0)};
}

void TMemoView::SetCaret(QPoint cell) {
  const int row = CursorBeyondEOF ? cell.y() : std::min(cell.y(), FLines.Count() - 1);
  cell = {std::clamp(cell.x(), 0, kMaxX), std::max(row, 0)};
  if (std::exchange(FCaret, cell) == cell) return;
  UpdateEditorSize();
  const QRect visible = VisibleCells();
  SetLeftTop({std::clamp(visible.left(), cell.x() - visible.width() + 1, cell.x()),
              std::clamp(visible.top(), cell.y() - visible.height() + 1, cell.y())});
  if (OnChangeStatus) OnChangeStatus();
}

std::pair<QPoint, QPoint> TMemoView::Selection() const {
  if (!FAnchor) return {FCaret, FCaret};
  return std::minmax(*FAnchor, FSelectionEnd, [](QPoint a, QPoint b) {
    return std::pair(a.y(), a.x()) < std::pair(b.y(), b.x());
  });
}

void TMemoView::SetSel(QPoint cell) {
  FSelectionEnd = {std::max(cell.x(), 0), std::max(cell.y(), 0)};
  if (!FAnchor) FAnchor = FSelectionEnd;
  viewport()->update();
  if (OnSelectionChange) OnSelectionChange();
}

void TMemoView::SetUnSelected() {
  FAnchor.reset();
  viewport()->update();
}

void TMemoView::Select(QPoint begin, QPoint end) {
  FAnchor = begin;
  SetSel(end);
  SetCaret(end);
}

void TMemoView::SelectAll() {
  if (const int last = FLines.Count() - 1; last >= 0) Select({}, {FLines.Length(last), last});
}

QString TMemoView::GetSelText() const {
  const auto [begin, end] = Selection();
  return begin == end || end.y() >= FLines.Count() ? QString() : FLines.Text(begin.y(), end.y());
}

int TMemoView::GetSelStart() const {
  const QPoint begin = Selection().first;
  return FLines.PosFromCaret({std::min(begin.x(), FLines.Length(begin.y())), begin.y()}) + 1;
}

void TMemoView::SetSelStart(int position) {
  SetUnSelected();
  SetCaret(FLines.CaretFromPos(position - 1));
}

void TMemoView::SetSelLength(int length) {
  if (length <= 0 || FLines.Count() == 0) return SetUnSelected();
  Select(Selection().first, FLines.CaretFromPos(GetSelStart() - 1 + length));
}

}  // namespace orv
