#include "testing/remote/user_input.h"

#include <QApplication>
#include <QMimeData>
#include <QScopedValueRollback>
#include <QTest>
#include <QThread>

#include "testing/remote/windows.h"

namespace orv::testing {
namespace {

constexpr int kAtOnce = 10;
constexpr int kTooLateForADoubleClick = 1000;

QString TextOf(QKeyCombination key) {
  if (key.keyboardModifiers() & (Qt::ControlModifier | Qt::AltModifier)) return {};
  if (key.key() == Qt::Key_Return) return QStringLiteral("\r");
  return key.key() <= Qt::Key_AsciiTilde ? QString(QChar(key.key()).toLower()) : QString();
}

}  // namespace

UserInput::UserInput(std::function<void()> onDone) : FOnDone(std::move(onDone)) {
  FTimer.setSingleShot(true);
  QObject::connect(&FTimer, &QTimer::timeout, [this] { SendNext(); });
}

void UserInput::Do(std::function<void()> step) {
  FSteps.push_back(std::move(step));
  FTimer.start(0);
}

void UserInput::SendNext() {
  if (FSteps.empty()) return FOnDone();
  const std::function<void()> step = std::move(FSteps.front());
  FSteps.pop_front();
  FTimer.start(0);
  const QScopedValueRollback inside(FDepth, FDepth + 1);
  step();
}

// Activates the window. Usually the window manager does this, but the offscreen platform has none.
void UserInput::Activate(QWindow* window) {
  constexpr std::chrono::milliseconds kPatience(500);
  if (!window || !window->isVisible() || window == QApplication::focusWindow() ||
      QApplication::activePopupWidget())
    return;
  window->requestActivate();
  AwaitFocus(window, QDeadlineTimer(kPatience));
}

// Delays the next step until the window has the focus, because an inactive window ignores
// shortcuts. On X11 that takes a moment, and the window manager may refuse.
void UserInput::AwaitFocus(QPointer<QWindow> window, QDeadlineTimer end) {
  FSteps.push_front([=, this] {
    if (!window || window == QApplication::focusWindow() || end.hasExpired()) return;
    QThread::msleep(1);
    AwaitFocus(window, end);
  });
}

void UserInput::QueueMouse(QEvent::Type type, const Spot& spot, Qt::MouseButton button,
                           Qt::KeyboardModifiers modifiers, int millisecondsLater) {
  Do([=, this] {
    if (button) FButtons.setFlag(button, type == QEvent::MouseButtonPress);
    QWindow* window = spot.Window;
    if (!window || !window->isVisible()) {
      // The window has been closed, but Qt must still get the release of the mouse button.
      const QWidget* const front = FrontWindow();
      if (!front || type != QEvent::MouseButtonRelease) return;
      window = front->windowHandle();
    }
    FClock += millisecondsLater;
    qt_handleMouseEvent(window, window->mapFromGlobal(spot.OnScreen), spot.OnScreen, FButtons,
                        button, type, modifiers, FClock);
  });
}

void UserInput::MoveTo(const Spot& spot, Qt::KeyboardModifiers modifiers) {
  QueueMouse(QEvent::MouseMove, spot, Qt::NoButton, modifiers, kAtOnce);
}

void UserInput::PressButton(const Spot& spot, Qt::MouseButton button,
                            Qt::KeyboardModifiers modifiers) {
  Do([=, this] { Activate(spot.Window); });
  MoveTo(spot, modifiers);
  QueueMouse(QEvent::MouseButtonPress, spot, button, modifiers, kTooLateForADoubleClick);
}

void UserInput::ReleaseButton(const Spot& spot, Qt::MouseButton button,
                              Qt::KeyboardModifiers modifiers) {
  QueueMouse(QEvent::MouseButtonRelease, spot, button, modifiers, kAtOnce);
}

void UserInput::Click(const Spot& spot, Qt::MouseButton button, Qt::KeyboardModifiers modifiers) {
  PressButton(spot, button, modifiers);
  ReleaseButton(spot, button, modifiers);
}

void UserInput::DoubleClick(const Spot& spot) {
  Click(spot);
  QueueMouse(QEvent::MouseButtonPress, spot, Qt::LeftButton, {}, kAtOnce);
  ReleaseButton(spot, Qt::LeftButton);
}

void UserInput::TurnWheel(const Spot& spot, int notches, Qt::KeyboardModifiers modifiers) {
  Do([=] {
    if (!spot.Window) return;
    QWheelEvent event(spot.Window->mapFromGlobal(spot.OnScreen), spot.OnScreen, {},
                      {0, notches * QWheelEvent::DefaultDeltasPerStep}, {}, modifiers,
                      Qt::NoScrollPhase, false);
    QApplication::sendEvent(spot.Window, &event);
  });
}

void UserInput::Drop(const Spot& spot, const QString& file) {
  Do([=] {
    if (!spot.Window) return;
    const QPoint point = spot.Window->mapFromGlobal(spot.OnScreen);
    QMimeData data;
    data.setUrls({QUrl::fromLocalFile(file)});
    QDragEnterEvent enter(point, Qt::CopyAction, &data, Qt::LeftButton, {});
    QApplication::sendEvent(spot.Window, &enter);
    QDropEvent drop(point, Qt::CopyAction, &data, Qt::LeftButton, {});
    if (enter.isAccepted()) QApplication::sendEvent(spot.Window, &drop);
  });
}

void UserInput::QueueKey(QKeyCombination key, const QString& text) {
  Do([this] {
    if (const QWidget* const front = FrontWindow()) Activate(front->windowHandle());
  });
  for (const QEvent::Type type : {QEvent::KeyPress, QEvent::KeyRelease}) {
    Do([=] {
      if (const QWidget* const front = FrontWindow())
        qt_handleKeyEvent(front->windowHandle(), type, key.key(), key.keyboardModifiers(), text);
    });
  }
}

void UserInput::Press(const QKeySequence& keys) {
  for (int i = 0; i < keys.count(); ++i) QueueKey(keys[i], TextOf(keys[i]));
}

void UserInput::Type(const QString& text) {
  for (const char32_t character : text.toUcs4())
    QueueKey(static_cast<Qt::Key>(QChar::toUpper(character)), QString::fromUcs4(&character, 1));
}

void UserInput::Close(QWidget& window) {
  Do([handle = QPointer(window.windowHandle())] {
    if (handle) handle->close();
  });
}

}  // namespace orv::testing
