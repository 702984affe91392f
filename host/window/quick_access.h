// The small buttons beside the ribbon's tabs, and the menu in which the user chooses them.
#pragma once

#include <initializer_list>

class QAction;
class QToolBar;

namespace orv {

class TFormStorage;

struct TQuickCommand {
  const char* Name;     // the name of its menu item and of its setting
  const char* Caption;  // a key
  QAction& Command;
  bool IsShownAtFirst = false;
};

// Adds the buttons and the menu. `storage` must outlive the bar.
void FillQuickAccess(QToolBar& bar, TFormStorage& storage,
                     std::initializer_list<TQuickCommand> commands, bool canCustomize);

}  // namespace orv
