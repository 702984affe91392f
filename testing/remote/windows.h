// What a user sees of the program: its windows, and the controls in them by their captions.
#pragma once

#include <QWidget>
#include <functional>
#include <vector>

namespace orv {
class IZelHostAppInterface;
}

namespace orv::testing {

// Null while the program starts, and while it ends.
IZelHostAppInterface* RunningHost();

// The open menu, else the modal dialog, else the active window, else the main window. Null for
// none.
QWidget* FrontWindow();
// Those that take input: the menu or the modal dialog alone when there is one.
QWidgetList UsableWindows();
// The visible and enabled widgets of that window.
QWidgetList UsableWidgets(const QWidget& window);

// A part of a widget that shows a text: a button, a label, a tab, a menu item or a row of a list.
struct Caption {
  QString Text;  // without the "&" of a mnemonic
  QWidget* Widget;
  std::function<QPoint()> BringIntoView;  // gives a point in the widget to click on
};
std::vector<Caption> CaptionsOf(QWidget& window);

}  // namespace orv::testing
