// Sends mouse and keyboard events as the window system does, so that they also reach modal dialogs,
// menus and shortcuts. The functions only queue events. Each event is sent in a separate turn of
// the event loop, so the remaining ones follow even if an event opens a modal dialog.
#pragma once

#include <QDeadlineTimer>
#include <QKeySequence>
#include <QPointer>
#include <QTimer>
#include <QWidget>
#include <QWindow>
#include <deque>
#include <functional>

namespace orv::testing {

// A position in a window, which stays valid when the widget there is deleted.
struct Spot {
  Spot(const QWidget& widget, QPoint inWidget)
      : Window(widget.window()->windowHandle()), OnScreen(widget.mapToGlobal(inWidget)) {}

  QPointer<QWindow> Window;
  QPoint OnScreen;
};

class UserInput {
 public:
  // `onDone` is called each time the queue becomes empty.
  explicit UserInput(std::function<void()> onDone);

  bool IsDone() const { return !FTimer.isActive(); }
  // Returns whether the program is still handling an earlier event, further up the stack.
  bool IsNested() const { return FDepth > 0; }

  void MoveTo(const Spot& spot, Qt::KeyboardModifiers modifiers = {});
  void PressButton(const Spot& spot, Qt::MouseButton button, Qt::KeyboardModifiers modifiers = {});
  void ReleaseButton(const Spot& spot, Qt::MouseButton button,
                     Qt::KeyboardModifiers modifiers = {});
  void Click(const Spot& spot, Qt::MouseButton button = Qt::LeftButton,
             Qt::KeyboardModifiers modifiers = {});
  void DoubleClick(const Spot& spot);
  void TurnWheel(const Spot& spot, int notches, Qt::KeyboardModifiers modifiers);

  // Drops a file at this position, as from a file manager.
  void Drop(const Spot& spot, const QString& file);

  // Sends the keys to the front window.
  void Press(const QKeySequence& keys);
  void Type(const QString& text);

  // Closes the window with the button in its title bar.
  void Close(QWidget& window);
  void Do(std::function<void()> step);

 private:
  void SendNext();
  void Activate(QWindow* window);
  void AwaitFocus(QPointer<QWindow> window, QDeadlineTimer end);
  void QueueMouse(QEvent::Type type, const Spot& spot, Qt::MouseButton button,
                  Qt::KeyboardModifiers modifiers, int millisecondsLater);
  void QueueKey(QKeyCombination key, const QString& text);

  std::function<void()> FOnDone;
  std::deque<std::function<void()>> FSteps;
  QTimer FTimer;
  Qt::MouseButtons FButtons;
  int FClock = 0;  // the time stamps of the events, from which Qt detects double clicks
  int FDepth = 0;
};

}  // namespace orv::testing
