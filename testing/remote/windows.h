// What a user sees of the program: its windows, and the controls in them by their captions.
#pragma once

#include <QWidget>
#include <functional>
#include <vector>

namespace orv {
class IZelHostAppInterface;
}

namespace orv::testing {

// The host of the running program. Null while the program starts, and while it ends.
IZelHostAppInterface* RunningHost();

// The open menu, or else the modal dialog, the active window or the main window. Null for none.
QWidget* FrontWindow();
// The windows that take input: only the menu or the modal dialog when there is one.
QWidgetList UsableWindows();
// The visible and enabled widgets of the window.
QWidgetList UsableWidgets(const QWidget& window);

// A part of a widget that shows a text: a button, a label, a tab, a menu item or a row of a list.
struct Caption {
  QString Text;  // without the "&" of a mnemonic
  QWidget* Widget;
  std::function<QPoint()> BringIntoView;  // gives a point in the widget to click on
};
std::vector<Caption> CaptionsOf(QWidget& window);

}  // namespace orv::testing
