// Commands that do not change the text.
#include <QClipboard>
#include <QGuiApplication>
#include <QScrollBar>

#include "plugins/tools/trace_console/memo/memo.h"
#include "plugins/tools/trace_console/memo/stops.h"

namespace orv {
namespace {

// Returns the command that moves the caret in the same way without selecting text, or ecNone for
// other commands.
int MoveOfSelecting(int code) {
  if (code >= ecSelLeft && code <= ecSelDown) return code - ecSelLeft + ecLeft;
  if (code == ecSelPrevWord || code == ecSelNextWord) return code - ecSelPrevWord + ecPrevWord;
  if (code == ecSelPrevPage || code == ecSelNextPage) return code - ecSelPrevPage + ecPrevPage;
  if (code >= ecSelBeginLine && code <= ecSelEndDoc) return code - ecSelBeginLine + ecBeginLine;
  return ecNone;
}

}  // namespace

void TorvLineColorMemo::Command(int code) {
  const int selecting = MoveOfSelecting(code);
  if (const auto target = Travel(selecting ? selecting : code))
    return MoveCaret(*target, selecting != ecNone);
  if (code >= ecSetBookmark0 && code < ecGotoBookmark0 + 10)
    return ChangeBookMark((code - ecSetBookmark0) % 10, code < ecGotoBookmark0);

  switch (code) {
    case ecSelWord:
      return HasSelection() ? void() : SelectWord(false);
    case ecSelAll:
      return SelectAll();
    case ecScrollLineUp:
      return ScrollRows(-1);
    case ecScrollLineDown:
      return ScrollRows(1);
    case ecScrollPageUp:
      return ScrollRows(-verticalScrollBar()->pageStep());
    case ecScrollPageDown:
      return ScrollRows(verticalScrollBar()->pageStep());
    case ecClipboardCopy:
      return ClipBoardCopy();
    case ecBeginUpdate:
      return BeginUpdate();
    case ecEndUpdate:
      return EndUpdate();
    case ecChangeInsertMode:
      InsertMode = !InsertMode;
      if (OnChangeStatus) OnChangeStatus();
      return;
    case ecSaveBlock:
      if (HasSelection() && OnSaveBlock) OnSaveBlock(GetSelText());
      return;
    default:
      if (!ReadOnly) Edit(code);
  }
}

void TorvLineColorMemo::PostCommand(int code) {
  QMetaObject::invokeMethod(
      this, [=, this] { Command(code); }, Qt::QueuedConnection);
}

std::optional<QPoint> TorvLineColorMemo::Travel(int code) {
  const int x = Caret().x();
  const int y = Caret().y();
  const int last = std::max(Lines().Count() - 1, 0);
  const QRect visible = VisibleCells();
  const auto endOf = [this](int row) { return QPoint(Lines().Length(row), row); };
  switch (code) {
    case ecLeft:
      return !CursorBeyondEOL && x == 0 && y > 0 ? endOf(y - 1) : QPoint(x - 1, y);
    case ecRight:
      return !CursorBeyondEOL && Caret() == endOf(y) && y < last ? QPoint(0, y + 1)
                                                                 : QPoint(x + 1, y);
    case ecUp:
      return QPoint(x, y - 1);
    case ecDown:
      return QPoint(x, y + 1);
    case ecPrevWord:
      return PreviousWord(Lines(), Caret());
    case ecNextWord:
      return NextWord(Lines(), Caret());
    case ecWindowTop:
      return QPoint(x, visible.top());
    case ecWindowBottom:
      return QPoint(x, visible.bottom());
    case ecPrevPage:
      verticalScrollBar()->triggerAction(QScrollBar::SliderPageStepSub);
      return QPoint(x, y - visible.height());
    case ecNextPage:
      verticalScrollBar()->triggerAction(QScrollBar::SliderPageStepAdd);
      return QPoint(x, std::min(y + visible.height(), last));
    case ecBeginLine: {
      const int indent = SimpleBeginLine ? 0 : IndentOf(Lines().Value(y));
      return QPoint(x == indent ? 0 : indent, y);
    }
    case ecEndLine:
      return endOf(y);
    case ecBeginDoc:
      SetLeftTop({});
      return QPoint();
    case ecEndDoc:
      SetLeftTop({0, last});
      return endOf(last);
    default:
      return {};
  }
}

void TorvLineColorMemo::MoveCaret(QPoint cell, bool extend) {
  if (!extend)
    SetUnSelected();
  else if (!IsAnchored())
    SetSel(Caret());
  if (!CursorBeyondEOF) cell.setY(std::min(cell.y(), Lines().Count() - 1));
  cell.setY(std::max(cell.y(), 0));
  if (!CursorBeyondEOL) cell.setX(std::min(cell.x(), Lines().Length(cell.y())));
  SetCaret(cell);
  if (extend) SetSel(Caret());
}

void TorvLineColorMemo::ScrollRows(int rows) {
  SetLeftTop(VisibleCells().topLeft() + QPoint(0, rows));
  const QRect visible = VisibleCells();
  SetCaret({Caret().x(), std::clamp(Caret().y(), visible.top(), visible.bottom())});
}

void TorvLineColorMemo::SelectWord(bool withBlank) {
  const int row = Caret().y();
  const auto [begin, end] = WordAround(Lines().Value(row), Caret().x());
  if (begin < end)
    Select({begin, row}, {std::min(end + (withBlank ? 1 : 0), Lines().Length(row)), row});
}

QString TorvLineColorMemo::GetWordOnCaret() const {
  const QString line = Lines().Value(Caret().y());
  const auto [begin, end] = WordAround(line, Caret().x());
  return line.mid(begin, end - begin);
}

void TorvLineColorMemo::ClipBoardCopy() {
  if (const QString text = GetSelText(); !text.isEmpty())
    QGuiApplication::clipboard()->setText(text);
}

void TorvLineColorMemo::ChangeBookMark(int index, bool set) {
  std::optional<QPoint>& mark = FBookMarks.at(index);
  if (set) {
    mark = mark && mark->y() == Caret().y() ? std::nullopt : std::optional(Caret());
  } else if (mark) {
    MakeRowVisible(mark->y());
    SetCaret(*mark);
  }
}

}  // namespace orv
