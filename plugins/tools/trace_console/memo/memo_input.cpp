// Handling of the keyboard and the mouse.
#include <QClipboard>
#include <QGuiApplication>
#include <QKeyEvent>

#include "plugins/tools/trace_console/memo/memo.h"

namespace orv {
namespace {

QKeyCombination KeyOf(const QKeyEvent& event) {
  // While Shift is held, the key of a digit reports another character, so the scan code is used. In
  // X11 and Wayland, 10 to 19 are the keys 1 to 9 and 0.
  const quint32 scanCode = event.nativeScanCode();
  const bool isDigit = event.modifiers() & Qt::ControlModifier && scanCode >= 10 && scanCode <= 19;
  const int key = isDigit ? Qt::Key_0 + static_cast<int>(scanCode - 9) % 10 : event.key();
  return QKeyCombination(event.modifiers() & ~Qt::KeypadModifier, static_cast<Qt::Key>(key));
}

// Returns how far to scroll when the pointer is outside the range from 0 to `size`: one step, or
// `far` steps if it is further away.
int StepsFor(int pointer, int size, int far) {
  constexpr int kWellOutside = 20;
  if (pointer < 0) return pointer < -kWellOutside ? -far : -1;
  if (pointer > size) return pointer > size + kWellOutside ? far : 1;
  return 0;
}

}  // namespace

TorvLineColorMemo::TorvLineColorMemo(QWidget* parent) : TMemoView(parent) {
  viewport()->setMouseTracking(true);
  FAutoScroll.setInterval(100);
  connect(&FAutoScroll, &QTimer::timeout, this, &TorvLineColorMemo::AutoScroll);
  connect(QGuiApplication::clipboard(), &QClipboard::dataChanged, this, [this] {
    if (OnChangeClipboardState)
      OnChangeClipboardState(!QGuiApplication::clipboard()->text().isEmpty());
  });
}

bool TorvLineColorMemo::event(QEvent* event) {
  if (event->type() == QEvent::FocusIn || event->type() == QEvent::FocusOut) viewport()->update();
  // Shortcuts of the window have priority, except over keys that are common in text fields, and
  // over the second key of a sequence.
  if (event->type() == QEvent::ShortcutOverride) {
    const int code = Keyboard.Command(KeyOf(static_cast<QKeyEvent&>(*event)));
    const bool isMove = code >= ecLeft && code <= ecScrollLineDown;
    if (FFirstKey || isMove || code == ecDelete || code == ecClipboardPaste) event->accept();
  }
  return TMemoView::event(event);
}

bool TorvLineColorMemo::focusNextPrevChild(bool next) {
  return (ReadOnly || !WantTabs) && TMemoView::focusNextPrevChild(next);
}

void TorvLineColorMemo::keyPressEvent(QKeyEvent* event) {
  if (event->key() >= Qt::Key_Shift && event->key() <= Qt::Key_Alt) return;
  const QKeyCombination key = KeyOf(*event);
  if (const auto first = std::exchange(FFirstKey, {}))
    return Command(Keyboard.Command2(*first, key));

  const int code = Keyboard.Command(key);
  const QString text = event->text();
  if (code == ecTwoKeys)
    FFirstKey = key;
  else if (code != ecNone)
    Command(code);
  else if (!text.isEmpty() && text.front().category() != QChar::Other_Control)
    InsertChar(text);
  else
    event->ignore();
}

void TorvLineColorMemo::mousePressEvent(QMouseEvent* event) {
  const bool extend = event->modifiers() & Qt::ShiftModifier;
  if (event->button() == Qt::LeftButton)
    MoveCaret(Mouse2Caret(event->pos()), extend);
  else
    SetCaret(Mouse2Caret(event->pos()));
}

void TorvLineColorMemo::mouseMoveEvent(QMouseEvent* event) {
  FMouse = event->pos();
  Qt::CursorShape cursor = Qt::IBeamCursor;
  if (!(event->buttons() & Qt::LeftButton)) {
    if (FMouse.x() < GutterWidth)
      cursor = Qt::ArrowCursor;
    else if (OnMouseOver && Lines().Count() > 0)
      OnMouseOver(Lines().GetAttrs(Mouse2Caret(FMouse).y()).ex_style, cursor);
  } else if (viewport()->rect().contains(FMouse)) {
    FAutoScroll.stop();
    MoveCaret(Mouse2Caret(FMouse), true);
  } else if (!FAutoScroll.isActive()) {
    FAutoScroll.start();
  }
  viewport()->setCursor(cursor);
}

void TorvLineColorMemo::AutoScroll() {
  const QRect visible = VisibleCells();
  MoveCaret(Caret() + QPoint(StepsFor(FMouse.x(), viewport()->width(), visible.width() / 2),
                             StepsFor(FMouse.y(), viewport()->height(), visible.height())),
            true);
}

void TorvLineColorMemo::mouseDoubleClickEvent(QMouseEvent*) {
  if (OnDblClick) OnDblClick();
  if (!DoubleClickLine) return SelectWord(true);
  const int row = Caret().y();
  Select({0, row},
         row + 1 < Lines().Count() ? QPoint(0, row + 1) : QPoint(Lines().Length(row), row));
}

}  // namespace orv
