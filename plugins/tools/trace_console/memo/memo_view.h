// The memo's lines on the screen: a grid of cells with a gutter, a caret and a selection.
#pragma once

#include <QAbstractScrollArea>

#include "plugins/tools/trace_console/memo/editor_strings.h"

namespace orv {

class TMemoView : public QAbstractScrollArea {
 public:
  explicit TMemoView(QWidget* parent = nullptr);

  // The appearance, which must be set before the memo is shown. The colours are those of the
  // palette.
  int GutterWidth = 0;
  bool ShowLineCountInGutter = false;
  bool RightMarginVisible = true;
  int RightMargin = 80;
  QColor RightMarginColor{192, 192, 192};
  bool WordWrap = true;  // breaks no line, but ends the horizontal bar's range at the margin
  bool CursorBeyondEOF = false;

  std::function<void()> OnLineCountChange, OnSelectionChange, OnChangeStatus, OnScroll;
  std::function<void(QPainter&)> OnPaintGutter;

  // The memo's lines. Each change of them ends the selection.
  TEditorStrings& Lines() { return FLines; }
  const TEditorStrings& Lines() const { return FLines; }
  int Add(const QString& text, const TLineAttr& attr = {});
  void Clear();
  // Until EndUpdate is called, the scroll bars are not updated.
  void BeginUpdate() { ++FUpdateLock; }
  void EndUpdate();

  QSize CellSize() const { return FCell; }
  // The cells that are completely visible.
  QRect VisibleCells() const;
  void SetLeftTop(QPoint cell);
  // Scrolls a row that is out of view to the middle.
  void MakeRowVisible(int row);
  QPoint Mouse2Caret(QPoint point) const;

  QPoint Caret() const { return FCaret; }
  // Moves the caret, and scrolls to it.
  void SetCaret(QPoint cell);

  // Extends the selection to `cell`, or begins one there.
  void SetSel(QPoint cell);
  void SetUnSelected();
  void SelectAll();
  // All of each row that the selection touches, as the memo shows it selected.
  QString GetSelText() const;
  // Returns the start of the selection. Positions count the characters of the whole text, from 1.
  int GetSelStart() const;
  void SetSelStart(int position);
  void SetSelLength(int length);

 protected:
  // The selection's begin and end; both are the caret when nothing is selected.
  std::pair<QPoint, QPoint> Selection() const;
  bool HasSelection() const { return Selection().first != Selection().second; }
  bool IsAnchored() const { return FAnchor.has_value(); }
  void Select(QPoint begin, QPoint end);
  int TextLeft() const { return GutterWidth + 2; }

  void paintEvent(QPaintEvent* event) override;
  void resizeEvent(QResizeEvent*) override { UpdateEditorSize(); }
  void changeEvent(QEvent* event) override;
  void scrollContentsBy(int, int) override;

 private:
  void MeasureCell();
  void UpdateEditorSize();
  void PaintLine(QPainter& painter, int row) const;
  void PaintGutter(QPainter& painter) const;
  QRect RectOf(QPoint cell) const;

  TEditorStrings FLines;
  QSize FCell{1, 1};
  int FUpdateLock = 0;
  QPoint FCaret;
  std::optional<QPoint> FAnchor;
  QPoint FSelectionEnd;  // the end that moves when the selection is extended
};

}  // namespace orv
