// The visible parts of the program: its windows, and their controls by their captions.
#pragma once

#include <QWidget>
#include <functional>
#include <vector>

namespace orv {
class IZelHostAppInterface;
}

namespace orv::testing {

// Returns the running program's host, or null while the program starts or ends.
IZelHostAppInterface* RunningHost();

// Returns the open menu, modal dialog, active window or main window, in this order. Null when there
// is none.
QWidget* FrontWindow();
// Returns the windows that accept input: only the menu or the modal dialog, if there is one.
QWidgetList UsableWindows();
// Returns the visible and enabled widgets of the window.
QWidgetList UsableWidgets(const QWidget& window);

// A part of a widget with a text: a button, a label, a tab, a menu item or a row of a list.
struct Caption {
  QString Text;  // without the "&" of a mnemonic
  QWidget* Widget;
  std::function<QPoint()> BringIntoView;  // returns a point in the widget to click on
};
std::vector<Caption> CaptionsOf(QWidget& window);

}  // namespace orv::testing
