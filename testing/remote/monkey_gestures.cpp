// The monkey's gestures with mouse and keyboard in a window.
#include <QAbstractButton>
#include <QAbstractItemView>
#include <QAbstractSpinBox>
#include <QAction>
#include <QComboBox>
#include <QDialogButtonBox>
#include <QLabel>
#include <QLineEdit>
#include <QMainWindow>
#include <QRegularExpression>
#include <QTabBar>

#include "testing/remote/monkey.h"
#include "testing/remote/windows.h"

namespace orv::testing {
namespace {

// clang-format off
constexpr const char* kTexts[] = {
    "0", "1", "2", "7", "-1", "45", "90", "0.01", "2,5", "255", "999", "99999", "-9999", "1e308",
    "2147483648", "4006381333931", "A", "Text1", "a b", " ", "%s%n", "%1", "<&\"'>", "[", "\\", "../x",
    "dd.mm", "Äß€", "漢字", "😀"};
constexpr const char* kKeys[] = {
    "Tab", "Tab", "Shift+Backtab", "Space", "Space", "Left", "Right", "Up", "Up", "Down", "Down",
    "Shift+Left", "Shift+Down", "Ctrl+Right", "Ctrl+Up", "Home", "End", "PgUp", "PgDown", "Del", "Ins",
    "Backspace", "Return", "Esc", "F2", "Ctrl+Tab", "Ctrl+A", "Ctrl+C", "Ctrl+X", "Ctrl+V", "Ctrl+V",
    "Ctrl+Z", "Ctrl+Z", "Ctrl+Z", "Ctrl+Y", "+", "-", "5", "X"};
// clang-format on

bool IsTextField(const QWidget* widget) {
  return widget->testAttribute(Qt::WA_InputMethodEnabled) &&
         !qobject_cast<const QAbstractItemView*>(widget);
}

bool IsControl(const QWidget* widget) {
  return widget->focusPolicy() != Qt::NoFocus || qobject_cast<const QAbstractButton*>(widget) ||
         qobject_cast<const QTabBar*>(widget) || qobject_cast<const QAbstractItemView*>(widget);
}

// Returns whether the button closes the dialog, like OK and Cancel. The monkey presses these only
// at the end of a visit.
bool IsForTheEnd(const QWidget& widget) {
  return qobject_cast<const QDialogButtonBox*>(widget.parent());
}

QString Describe(const QWidget& widget, const Spot& spot) {
  const QPoint point = widget.mapFromGlobal(spot.OnScreen);
  return QString("%1 %2 %3 at %4,%5")
      .arg(widget.metaObject()->className(), widget.objectName(),
           widget.property("text").toString().left(30))
      .arg(point.x())
      .arg(point.y())
      .simplified();
}

}  // namespace

Gesture Monkey::UseAnything(QWidget& window) {
  if (Chance(12)) return PressAnyKey();
  if (Chance(6)) return PressShortcut(window);
  if (Chance(35)) return ClickRarest(CaptionsOf(window), window);
  QWidget& widget = ChooseWidget(window);
  return IsTextField(&widget) && Chance(60) ? Overwrite(widget) : UseMouse(widget);
}

// Clicks the caption that was clicked least often, which covers the program faster than random
// clicks.
Gesture Monkey::ClickRarest(std::vector<Caption> captions, const QWidget& window) {
  // Digits are removed, because some captions contain the time or a position.
  static const QRegularExpression kDigits("\\d+");
  const auto clicks = [&](const Caption& caption) -> int& {
    return FClicks[window.objectName() + '/' + QString(caption.Text).remove(kDigits)];
  };
  std::erase_if(captions, [](const Caption& caption) {
    return IsForTheEnd(*caption.Widget) || qobject_cast<const QLabel*>(caption.Widget);
  });
  if (captions.empty()) return PressAnyKey();
  const int fewest = clicks(*std::ranges::min_element(captions, {}, clicks));
  std::erase_if(captions, [&](const Caption& caption) { return clicks(caption) > fewest; });

  const Caption& chosen = OneOf(captions);
  ++clicks(chosen);
  const Spot spot(*chosen.Widget, chosen.BringIntoView());
  // A menu ignores a click if the mouse has not moved on it before.
  FInput.MoveTo({*chosen.Widget, chosen.BringIntoView() + QPoint(9, 0)});
  FInput.Click(spot);
  return {"choose " + chosen.Text.simplified()};
}

QWidget& Monkey::ChooseWidget(QWidget& window) {
  QWidgetList controls = UsableWidgets(window);
  controls.removeIf(
      [](const QWidget* widget) { return !IsControl(widget) || IsForTheEnd(*widget); });
  // Hits controls by their area. In the main window, that is mostly the label.
  if (controls.isEmpty() || Chance(qobject_cast<QMainWindow*>(&window) ? 50 : 15)) {
    QWidget* const hit = window.childAt(window.mapFromGlobal(ChooseSpot(window).OnScreen));
    return hit ? *hit : window;
  }
  // A tab bar leads to more places than a button, so it is counted several times.
  for (QWidget* const control : QWidgetList(controls))
    if (const auto* const tabs = qobject_cast<QTabBar*>(control))
      controls.insert(0, std::min(tabs->count(), 4), control);
  return *OneOf(controls);
}

Spot Monkey::ChooseSpot(QWidget& widget) {
  QRect area = widget.rect();
  if (const auto* const view = qobject_cast<QAbstractItemView*>(&widget)) {
    // Below its rows, a list is mostly empty.
    area = view->viewport()->geometry();
    while (area.height() > 30 && !view->indexAt({area.width() / 2, area.height() / 2}).isValid())
      area.setHeight(area.height() / 2);
  } else if (qobject_cast<QAbstractButton*>(&widget)) {
    area.setWidth(std::min(area.width(), widget.sizeHint().width()));
  }
  const auto within = [this](int length) { return FRandom.bounded(std::max(length, 1)); };
  return {widget, area.topLeft() + QPoint{within(area.width()), within(area.height())}};
}

Qt::KeyboardModifiers Monkey::ChooseModifiers() {
  constexpr Qt::KeyboardModifier kModifiers[] = {Qt::ShiftModifier, Qt::ControlModifier,
                                                 Qt::AltModifier};
  return Chance(80) ? Qt::NoModifier : OneOf(kModifiers);
}

Gesture Monkey::UseMouse(QWidget& widget) {
  const Spot spot = ChooseSpot(widget);
  const QString target = Describe(widget, spot);
  const bool isSimple = qobject_cast<QAbstractButton*>(&widget) ||
                        qobject_cast<QComboBox*>(&widget) || qobject_cast<QTabBar*>(&widget);
  const int kind = isSimple && Chance(90) ? 99 : FRandom.bounded(100);
  if (kind < 30) return Drag(widget, spot);
  if (kind < 45) {
    FInput.DoubleClick(spot);
    return {"double-click " + target};
  }
  if (kind < 55) {
    FInput.Click(spot, Qt::RightButton);
    return {"right-click " + target};
  }
  if (kind < 60) {
    FInput.TurnWheel(spot, FRandom.bounded(-4, 5), ChooseModifiers());
    return {"wheel " + target};
  }
  FInput.Click(spot, Qt::LeftButton, ChooseModifiers());
  return {"click " + target};
}

Gesture Monkey::Drag(QWidget& widget, const Spot& from) {
  const Qt::MouseButton button = Chance(92) ? Qt::LeftButton : Qt::MiddleButton;
  const Qt::KeyboardModifiers modifiers = ChooseModifiers();
  const int reach = Chance(50) ? 40 : 300;
  Gesture gesture{"drag " + Describe(widget, from)};
  Spot spot = from;
  FInput.PressButton(spot, button, modifiers);
  for (int moves = 0; moves < 3; ++moves) {
    spot.OnScreen += QPoint{FRandom.bounded(-reach, reach), FRandom.bounded(-reach, reach)};
    FInput.MoveTo(spot, modifiers);
    if (Chance(4)) gesture.Description += ", meanwhile " + PressAnyKey().Description;
  }
  FInput.ReleaseButton(spot, button, modifiers);
  return gesture;
}

Gesture Monkey::Overwrite(QWidget& field) {
  const QString text = QString::fromUtf8(OneOf(kTexts));
  const Spot spot(field, {std::min(field.width() / 2, 12), field.height() / 2});
  FInput.Click(spot);
  FInput.Press(QKeySequence(Chance(80) ? "Ctrl+A" : "End"));
  FInput.Type(text);
  FInput.Press(QKeySequence(Chance(85) ? "Tab" : "Return"));
  return {"type \"" + text + "\" into " + Describe(field, spot),
          3 + static_cast<int>(text.toUcs4().size())};
}

Gesture Monkey::Press(const QKeySequence& keys) {
  FInput.Press(keys);
  return {"press " + keys.toString()};
}

Gesture Monkey::PressAnyKey() {
  return Press(QKeySequence(OneOf(kKeys)));
}

Gesture Monkey::PressShortcut(QWidget& window) {
  QList<QKeySequence> shortcuts;
  for (const QAction* const action : window.findChildren<QAction*>())
    if (action->isEnabled()) shortcuts += action->shortcuts();
  return shortcuts.isEmpty() ? PressAnyKey() : Press(OneOf(shortcuts));
}

}  // namespace orv::testing
